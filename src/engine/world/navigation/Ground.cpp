#include "engine/world/navigation/Ground.h"

#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"

static const ContentKind<Walkable> walkableKind;
static const ContentKind<Obstacle> obstacleKind;

std::vector<Vec3> Ground::Corners() const {
    std::vector<Vec3> corners = _outline;
    const Vec2 half = _size / 2.f;
    if (corners.empty())
        corners = {{-half.x, 0, -half.y}, {-half.x, 0, half.y}, {half.x, 0, half.y}, {half.x, 0, -half.y}};
    for (Vec3& corner : corners) corner = Owner().ToWorld(corner);
    return corners;
}
