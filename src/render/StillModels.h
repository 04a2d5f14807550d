#pragma once
#include <array>
#include <map>
#include <memory>
#include <optional>
#include <unordered_map>
#include <vector>

#include "engine/world/models/Model.h"
#include "render/GpuMesh.h"

// Static models, merged into few meshes by where they are: hundreds of them cost a few draws, and only those near what
// the camera sees (frustum culling). Who changes leaves at once, and comes back after a while of rest.
class StillModels {
public:
    // Gives back the models that don't stand still. True when those that do have changed.
    bool Update(const std::vector<Model*>& models, Vec3 toPlayer, std::vector<const Model*>& moving);

    void Draw(GpuMesh::Part part, const Mat4& projection) const; // what lies within it
    void DrawFacing(const Mat4& projection) const;               // the solid parts that the player can see

private:
    struct Shown {
        std::shared_ptr<const Mesh> mesh;
        Mat4 place;
        Tints tints;
        float muted;
        bool operator==(const Shown&) const = default;
    };
    using Cell = std::array<int, 3>; // 0, z, x; or for what is larger than a cell: 1, a number of its own, 0
    struct Known {
        Shown shown;
        int restingFor = 0; // pictures
        std::optional<Cell> cell = {};
        unsigned seenIn = 0;
    };
    void Join(Known& known);
    void Leave(Known& known);
    void Rebuild(const Cell& cell);

    struct Merged {
        GpuMesh mesh;
        Vec3 toPlayer; // when it was made
        float height;  // of what the player sees of it
    };
    void Order();
    std::unordered_map<const Model*, Known> _known;
    std::multimap<Cell, Merged> _cells; // large things have several meshes
    std::vector<const Merged*> _order;  // in which they are drawn
    Vec3 _toPlayer{0};
    std::vector<Cell> _changedCells;
    unsigned _picture = 0;
    int _large = 0;
};

bool IsWithin(const Mat4& projection, const Mesh::Box& box);
