#include "engine/world/navigation/Ground.h"

#include "engine/scene/Object.h"

std::vector<Vec3> Ground::Corners() const {
    std::vector<Vec3> corners = _outline;
    const Vec2 half = _size / 2.f;
    if (corners.empty())
        corners = {{-half.x, 0, -half.y}, {-half.x, 0, half.y}, {half.x, 0, half.y}, {half.x, 0, -half.y}};
    for (Vec3& corner : corners) corner = Owner().ToWorld(corner);
    return corners;
}
