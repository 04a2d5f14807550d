#include "render/GpuMesh.h"

#include <cstddef>
#include <glm/gtc/packing.hpp>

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

// Those that face the player come first.
static std::vector<std::uint32_t> Sorted(const Mesh& mesh, Vec3 toPlayer, GLsizei& facing) {
    std::vector<std::uint32_t> sorted, turnedAway;
    for (std::size_t i = 0; i + 2 < mesh.solid.size(); i += 3) {
        const std::uint32_t* corner = &mesh.solid[i];
        const Vec3 a = mesh.vertices[corner[0]].position;
        const Vec3 front = glm::cross(mesh.vertices[corner[1]].position - a, mesh.vertices[corner[2]].position - a);
        auto& to = glm::dot(front, toPlayer) > 0 ? sorted : turnedAway;
        to.insert(to.end(), corner, corner + 3);
    }
    facing = static_cast<GLsizei>(sorted.size());
    sorted.insert(sorted.end(), turnedAway.begin(), turnedAway.end());
    return sorted;
}

GpuMesh::GpuMesh(const Mesh& mesh) : GpuMesh(mesh, Vec3(0)) {}

GpuMesh::GpuMesh(const Mesh& mesh, Vec3 toPlayer)
    : _bounds(mesh.Bounds()),
      _solid(static_cast<GLsizei>(mesh.solid.size())),
      _facing(0),
      _glass(static_cast<GLsizei>(mesh.glass.size())),
      _water(static_cast<GLsizei>(mesh.water.size())) {
    std::vector<GpuVertex> vertices;
    vertices.reserve(mesh.vertices.size());
    for (const Vertex& vertex : mesh.vertices) {
        const Vec4 normalAndTint(vertex.normal * 0.5f + 0.5f, static_cast<float>(vertex.tint) / 3);
        vertices.push_back({vertex.position, glm::packUnorm3x10_1x2(normalAndTint), vertex.color});
    }
    std::vector<std::uint32_t> indexes = Sorted(mesh, toPlayer, _facing);
    indexes.insert(indexes.end(), mesh.glass.begin(), mesh.glass.end());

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
    Fill(GL_ARRAY_BUFFER, _waterVertices, mesh.water);
    glVertexAttribPointer(0, 4, GL_FLOAT, false, sizeof(WaterVertex), nullptr);
    glVertexAttribPointer(1, 2, GL_FLOAT, false, sizeof(WaterVertex), Offset(offsetof(WaterVertex, stream)));
    for (GLuint i = 0; i < 2; ++i) glEnableVertexAttribArray(i);
}

GLsizei GpuMesh::Count(Part part) const {
    switch (part) {
        case Part::Solid:
            return _solid;
        case Part::Facing:
            return _facing;
        case Part::Glass:
            return _glass;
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
    const bool isWater = part == Part::Water;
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
        glDrawArraysInstanced(GL_TRIANGLES, 0, _water, copies);
    else
        glDrawElementsInstanced(GL_TRIANGLES, Count(part), GL_UNSIGNED_INT, Start(part), copies);
}
