/*
 * Gives a piece of ground as corners in the world and tells navigation whenever a piece comes or
 * goes.
 */
#include "engine/world/navigation/Ground.h"

#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/world/navigation/NavMesh.h"
#include "engine/world/navigation/Navigation.h"

static const ContentKind<Walkable> walkableKind;
static const ContentKind<Obstacle> obstacleKind;

void Ground::Enable() { _needs->navigation.groundHasChanged = true; }
void Ground::Disable() { _needs->navigation.groundHasChanged = true; }

std::vector<Vec3> Ground::Corners() const {
    std::vector<Vec3> corners = _outline;
    const Vec2 half = _size / 2.f;
    // Without an outline the rectangle stands in: a _size of (4, 2) gives corners at x ±2 and z
    // ±1.
    if (corners.empty())
        corners = {{-half.x, 0, -half.y}, {-half.x, 0, half.y}, {half.x, 0, half.y}, {half.x, 0, -half.y}};
    for (Vec3& corner : corners) corner = Owner().ToWorld(corner);
    return corners;
}
