#pragma once
#include <array>
#include <cstdint>
#include <span>
#include <vector>

#include "engine/scene/Math.h"

using Bytes4 = glm::u8vec4; // a colour of red, green, blue and alpha from 0 to 255

struct Vertex {
    Vec3 position;
    Vec3 normal;
    Bytes4 color;          // alpha below 255 lets light through
    std::uint8_t tint = 0; // 1 to 3: multiplied with that tint of whoever shows the mesh
};

// A corner of a water surface: of a pool, or of a stream that runs down a slide.
struct WaterVertex {
    Vec3 position;
    float shore;     // distance to the nearest edge of the water: there is foam near it, and the depth grows with it
    Vec2 stream{0};  // how far across it, and how far down; 0 down in a pool
    float alpha = 1; // below 1 what lies under it shines through
    Bytes4 color{0}; // with no alpha: the blue of most water, which changes with its depth
};

// Shines as evening falls.
struct Lamp {
    Vec3 position;
    float reach; // units that its light goes to each side
    Color color;
};

// A mesh: triangles with a colour in each corner (vertex), made once from a recipe and shared by all that show it. Of
// the corners a, b, c of a triangle, cross(b - a, c - a) points outwards: they run clockwise for who sees its front.
struct Mesh {
    std::vector<Vertex> vertices;
    std::vector<std::uint32_t> solid, glass; // indexes of vertices, three a triangle
    std::vector<WaterVertex> water;          // three a triangle
    std::vector<Lamp> lamps;

    struct Box {
        Vec3 low{0}, high{0};
        Vec3 Centre() const { return (low + high) * 0.5f; }
        Vec3 Half() const { return (high - low) * 0.5f; }
    };
    Box Bounds() const; // of everything in it

    // Adds a copy of another, without its water, at a place in this one. Gives the new vertices, to be coloured.
    std::span<Vertex> Add(const Mesh& other, const Mat4& place);
    std::size_t Triangles() const { return (solid.size() + glass.size() + water.size()) / 3; }
};
