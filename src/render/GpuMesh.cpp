#include "render/GpuMesh.h"

#include <algorithm>
#include <cstddef>
#include <glm/gtc/packing.hpp>
#include <string_view>
#include <tuple>
#include <unordered_map>

namespace {

struct GpuVertex {
    Vec3 position;
    std::uint32_t normalAndTint;
    Bytes4 color;
};

template <class T>
const void* Offset(T bytes) {
    return reinterpret_cast<const void*>(static_cast<std::size_t>(bytes));
}

template <class T>
void Fill(GLenum kind, GLuint buffer, const std::vector<T>& with) {
    glBindBuffer(kind, buffer);
    glBufferData(kind, static_cast<GLsizeiptr>(with.size() * sizeof(T)), with.data(), GL_STATIC_DRAW);
}

Bytes4 Bytes(Color color) { return Bytes4(glm::round(glm::clamp(color, 0.f, 1.f) * 255.f)); }

} // namespace

Instance::Instance(const Mat4& place, const std::array<Color, 3>& tint, float muted) {
    const Mat4 turned = glm::transpose(place);
    for (int i = 0; i < 3; ++i) {
        rows[static_cast<std::size_t>(i)] = turned[i];
        tints[static_cast<std::size_t>(i)] = Bytes(tint[static_cast<std::size_t>(i)]);
    }
    tints[0].a = static_cast<std::uint8_t>(muted * 255);
}

// Those that face the player come first, and of these the higher ones: seen from above they hide the lower ones.
static std::vector<std::uint32_t> Sorted(const Mesh& mesh, Vec3 toPlayer, GLsizei& facing) {
    struct Triangle {
        bool faces;
        float height;
        const std::uint32_t* corners;
    };
    std::vector<Triangle> triangles;
    triangles.reserve(mesh.solid.size() / 3);
    facing = 0;
    for (std::size_t i = 0; i + 2 < mesh.solid.size(); i += 3) {
        const std::uint32_t* corners = &mesh.solid[i];
        const Vec3 a = mesh.vertices[corners[0]].position, b = mesh.vertices[corners[1]].position;
        const Vec3 c = mesh.vertices[corners[2]].position;
        const bool faces = glm::dot(glm::cross(b - a, c - a), toPlayer) > 0;
        triangles.push_back({faces, a.y + b.y + c.y, corners});
        if (faces) facing += 3;
    }
    std::sort(triangles.begin(), triangles.end(), [](const Triangle& a, const Triangle& b) {
        return std::tie(b.faces, b.height, a.corners) < std::tie(a.faces, a.height, b.corners);
    });
    std::vector<std::uint32_t> sorted;
    sorted.reserve(mesh.solid.size());
    for (const Triangle& triangle : triangles) sorted.insert(sorted.end(), triangle.corners, triangle.corners + 3);
    return sorted;
}

// Each corner once, however many triangles meet there: without a graphics card every one costs time.
static std::vector<GpuVertex> Shared(const std::vector<GpuVertex>& corners, std::vector<std::uint32_t>& indexes) {
    std::vector<GpuVertex> shared;
    std::unordered_map<std::string_view, std::uint32_t> known;
    for (std::uint32_t& index : indexes) {
        const std::string_view bytes(reinterpret_cast<const char*>(&corners[index]), sizeof(GpuVertex));
        const auto [corner, isNew] = known.try_emplace(bytes, static_cast<std::uint32_t>(shared.size()));
        if (isNew) shared.push_back(corners[index]);
        index = corner->second;
    }
    return shared;
}

// Those through which nothing shines come first.
static std::vector<WaterVertex> Sorted(const std::vector<WaterVertex>& water, GLsizei& fading) {
    std::vector<WaterVertex> sorted, last;
    for (std::size_t i = 0; i + 2 < water.size(); i += 3) {
        const auto* corners = &water[i];
        const bool fades = std::min({corners[0].alpha, corners[1].alpha, corners[2].alpha}) < 1;
        auto& among = fades ? last : sorted;
        among.insert(among.end(), corners, corners + 3);
    }
    fading = static_cast<GLsizei>(last.size());
    sorted.insert(sorted.end(), last.begin(), last.end());
    return sorted;
}

GpuMesh::GpuMesh(const Mesh& mesh) : GpuMesh(mesh, Vec3(0)) {}

GpuMesh::GpuMesh(const Mesh& mesh, Vec3 toPlayer)
    : _bounds(mesh.Bounds()),
      _solid(static_cast<GLsizei>(mesh.solid.size())),
      _facing(0),
      _glass(static_cast<GLsizei>(mesh.glass.size())),
      _water(static_cast<GLsizei>(mesh.water.size())) {
    std::vector<GpuVertex> corners;
    corners.reserve(mesh.vertices.size());
    for (const Vertex& vertex : mesh.vertices) {
        const Vec4 normalAndTint(vertex.normal * 0.5f + 0.5f, static_cast<float>(vertex.tint) / 3);
        corners.push_back({vertex.position, glm::packUnorm3x10_1x2(normalAndTint), vertex.color});
    }
    std::vector<std::uint32_t> indexes = Sorted(mesh, toPlayer, _facing);
    indexes.insert(indexes.end(), mesh.glass.begin(), mesh.glass.end());
    const std::vector<GpuVertex> vertices = Shared(corners, indexes);

    glBindVertexArray(_array);
    Fill(GL_ELEMENT_ARRAY_BUFFER, _indexes, indexes);
    Fill(GL_ARRAY_BUFFER, _vertices, vertices);
    constexpr GLsizei size = sizeof(GpuVertex);
    glVertexAttribPointer(0, 3, GL_FLOAT, false, size, Offset(offsetof(GpuVertex, position)));
    glVertexAttribPointer(1, 4, GL_UNSIGNED_INT_2_10_10_10_REV, true, size, Offset(offsetof(GpuVertex, normalAndTint)));
    glVertexAttribPointer(2, 4, GL_UNSIGNED_BYTE, true, size, Offset(offsetof(GpuVertex, color)));
    for (GLuint i = 0; i < 3; ++i) glEnableVertexAttribArray(i);

    if (!_water) return;
    glBindVertexArray(_waterArray);
    Fill(GL_ARRAY_BUFFER, _waterVertices, Sorted(mesh.water, _fadingWater));
    _water -= _fadingWater;
    glVertexAttribPointer(0, 4, GL_FLOAT, false, sizeof(WaterVertex), nullptr);
    glVertexAttribPointer(1, 3, GL_FLOAT, false, sizeof(WaterVertex), Offset(offsetof(WaterVertex, stream)));
    glVertexAttribPointer(2, 4, GL_UNSIGNED_BYTE, true, sizeof(WaterVertex), Offset(offsetof(WaterVertex, color)));
    for (GLuint i = 0; i < 3; ++i) glEnableVertexAttribArray(i);
}

GLsizei GpuMesh::Count(Part part) const {
    switch (part) {
        case Part::Solid:
            return _solid;
        case Part::Facing:
            return _facing;
        case Part::Glass:
            return _glass;
        case Part::FadingWater:
            return _fadingWater;
        default:
            return _water;
    }
}

const void* GpuMesh::Start(Part part) const { return Offset(part == Part::Glass ? _solid * 4 : 0); }

void GpuMesh::Draw(Part part) const {
    glBindVertexArray(_array);
    glDrawElements(GL_TRIANGLES, Count(part), GL_UNSIGNED_INT, Start(part));
}

void GpuMesh::Draw(Part part, GLuint instances, std::size_t first, std::size_t count) const {
    const bool isWater = part == Part::Water || part == Part::FadingWater;
    glBindVertexArray(isWater ? _waterArray : _array);
    glBindBuffer(GL_ARRAY_BUFFER, instances);
    const std::size_t start = first * sizeof(Instance); // ES 3.0 knows no first instance: point at it instead
    for (GLuint i = 0; i < 3; ++i) {
        const std::size_t tint = start + offsetof(Instance, tints) + i * sizeof(Bytes4);
        glVertexAttribPointer(3 + i, 4, GL_FLOAT, false, sizeof(Instance), Offset(start + i * sizeof(Vec4)));
        glVertexAttribPointer(6 + i, 4, GL_UNSIGNED_BYTE, true, sizeof(Instance), Offset(tint));
    }
    for (GLuint i = 3; i < 9; ++i) {
        glEnableVertexAttribArray(i);
        glVertexAttribDivisor(i, 1);
    }
    const auto copies = static_cast<GLsizei>(count);
    if (isWater)
        glDrawArraysInstanced(GL_TRIANGLES, part == Part::Water ? 0 : _water, Count(part), copies);
    else
        glDrawElementsInstanced(GL_TRIANGLES, Count(part), GL_UNSIGNED_INT, Start(part), copies);
}
