/*
 * Converts between angles in degrees, quaternions and directions. Turned and AnglesOf share one
 * order of turns, so angles read from a rotation build that same rotation again.
 */
#include "engine/scene/Math.h"

#include <algorithm>
#include <cmath>

Quat Turned(Vec3 degrees) {
    const Vec3 half = glm::radians(degrees) * 0.5f;
    const Quat x(std::cos(half.x), std::sin(half.x), 0, 0);
    const Quat y(std::cos(half.y), 0, std::sin(half.y), 0);
    const Quat z(std::cos(half.z), 0, 0, std::sin(half.z));
    return y * x * z;
}

Vec3 AnglesOf(Quat rotation) {
    const Vec3 forward = rotation * Vec3(0, 0, 1);
    const Vec3 up = rotation * Vec3(0, 1, 0);
    const Vec3 right = rotation * Vec3(1, 0, 0);
    const float x = std::asin(std::clamp(-forward.y, -1.f, 1.f));
    // With x at 90 both arguments of each atan2 below would be near 0, so z is given as 0 and y is
    // read from right.
    if (std::abs(forward.y) > 0.99999f) // straight up or down: all the rest is a turn round y
        return glm::degrees(Vec3(x, std::atan2(-right.z, right.x), 0));
    return glm::degrees(Vec3(x, std::atan2(forward.x, forward.z), std::atan2(right.y, up.y)));
}

Quat LookingAlong(Vec3 direction, Vec3 up) {
    const float size = glm::dot(direction, direction);
    if (size < 1e-12f) return {1, 0, 0, 0};
    Vec3 right = glm::cross(up, direction);
    // The cross product vanishes where direction runs along up; the limit scales with size, so
    // length doesn't matter.
    if (glm::dot(right, right) < 1e-10f * size) right = glm::cross(Vec3(0, 0, 1), direction);
    right = glm::normalize(right);
    const Vec3 forward = direction / std::sqrt(size);
    return glm::quat_cast(glm::mat3(right, glm::cross(forward, right), forward));
}
