#pragma once
#include <unordered_map>
#include <vector>

#include "engine/world/models/Model.h"
#include "render/GpuMesh.h"

// Instancing: copies of meshes, gathered anew for each picture and drawn a mesh at a time.
class Batches {
public:
    void Clear() { _batches.clear(); }
    void Add(const GpuMesh& mesh, const Mat4& place, const Tints& tints, float muted = 0) {
        _batches[&mesh].instances.emplace_back(place, tints, muted);
    }
    void Upload(); // once all were added
    void Draw(GpuMesh::Part part) const;

private:
    struct Batch {
        std::vector<Instance> instances;
        std::size_t first = 0; // of its instances in the buffer
    };
    std::unordered_map<const GpuMesh*, Batch> _batches;
    std::vector<Instance> _all;
    Buffer _buffer;
};
