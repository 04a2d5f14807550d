#include "engine/world/models/Mesh.h"

Mesh::Box Mesh::Bounds() const {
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
