/*
 * Measures a mesh and joins others into it, moved, turned and scaled by a matrix.
 */
#include "engine/world/models/Mesh.h"

Mesh::Box Mesh::Bounds() const {
    // Without this, an empty mesh would return the inverted box that the search starts from.
    if (vertices.empty() && water.empty()) return {};
    Box box{Vec3(1e9f), Vec3(-1e9f)};
    const auto hold = [&](Vec3 place) {
        box.low = glm::min(box.low, place);
        box.high = glm::max(box.high, place);
    };
    for (const Vertex& vertex : vertices) hold(vertex.position);
    for (const WaterVertex& vertex : water) hold(vertex.position);
    return box;
}

std::span<Vertex> Mesh::Add(const Mesh& other, const Mat4& place) {
    const auto first = static_cast<std::uint32_t>(vertices.size());
    // The inverse transpose keeps normals upright on their surface under uneven scale; a matrix
    // that flattens has no inverse.
    const glm::mat3 turned(place), normals = glm::transpose(glm::inverse(turned));
    for (Vertex vertex : other.vertices) {
        vertex.position = Vec3(place * Vec4(vertex.position, 1));
        vertex.normal = glm::normalize(normals * vertex.normal);
        vertices.push_back(vertex);
    }
    for (const Lamp& lamp : other.lamps)
        lamps.push_back({Vec3(place * Vec4(lamp.position, 1)), lamp.reach * glm::length(turned[0]), lamp.color});
    // Mirroring turns a triangle's winding round, so two corners change places to restore it.
    const bool isMirrored = glm::determinant(turned) < 0;
    const auto add = [&](std::vector<std::uint32_t>& to, const std::vector<std::uint32_t>& its) {
        for (std::size_t i = 0; i + 2 < its.size(); i += 3)
            to.insert(to.end(),
                      {first + its[i], first + its[i + (isMirrored ? 2 : 1)], first + its[i + (isMirrored ? 1 : 2)]});
    };
    add(solid, other.solid);
    add(glass, other.glass);
    // Holds only until vertices grows again, as that may move them.
    return std::span(vertices).subspan(first);
}
