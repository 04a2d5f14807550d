#pragma once
#include <memory>
#include <unordered_map>

#include "render/CoarseMesh.h"
#include "render/GpuMesh.h"

// The meshes that are on the graphics card, as long as somebody in the game has them.
class GpuMeshes {
public:
    explicit GpuMeshes(float error) : error(error) {}

    const float error; // units; above 0 they are coarser: see Coarsened

    const GpuMesh& Of(const std::shared_ptr<const Mesh>& mesh) {
        const auto found = _meshes.find(mesh.get());
        if (found != _meshes.end()) return found->second.gpu;
        GpuMesh gpu(error > 0 ? Coarsened(*mesh, error) : *mesh);
        return _meshes.emplace(mesh.get(), Entry{mesh, std::move(gpu)}).first->second.gpu;
    }
    void Tidy() { // between two pictures
        std::erase_if(_meshes, [](const auto& entry) { return entry.second.mesh.expired(); });
    }

private:
    struct Entry {
        std::weak_ptr<const Mesh> mesh;
        GpuMesh gpu;
    };
    std::unordered_map<const Mesh*, Entry> _meshes;
};
