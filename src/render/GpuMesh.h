#pragma once
#include <array>
#include <vector>

#include "engine/world/models/Mesh.h"
#include "render/gl/Handle.h"

// One of the many copies of a mesh that are drawn at once.
struct Instance {
    Instance(const Mat4& place, const std::array<Color, 3>& tints, float muted);
    std::array<Vec4, 3> rows;    // of the matrix from the mesh to the world
    std::array<Bytes4, 3> tints; // the first one's alpha is how muted it is
};

// A mesh where the graphics card can draw it.
class GpuMesh {
public:
    explicit GpuMesh(const Mesh& mesh);

    // Of a mesh that stands still: what turns its back to the player can be left out, and costs nothing.
    GpuMesh(const Mesh& mesh, Vec3 toPlayer);

    enum class Part { Solid, Facing, Glass, Water, FadingWater };
    bool Has(Part part) const { return Count(part) > 0; }
    const Mesh::Box& Bounds() const { return _bounds; }

    void Draw(Part part) const;
    void Draw(Part part, GLuint instances, std::size_t first, std::size_t count) const;

private:
    GLsizei Count(Part part) const;
    const void* Start(Part part) const;

    Mesh::Box _bounds;
    GLsizei _solid, _facing, _glass, _water, _fadingWater = 0;
    VertexArray _array, _waterArray;
    Buffer _vertices, _indexes, _waterVertices;
};
