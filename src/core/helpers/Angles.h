#pragma once
#include <algorithm>
#include <cmath>

#include "engine/scene/Vectors.h"

// Angles, in degrees. std::remainder(angle, 360) brings one to between -180 and 180.

// By a whole turn nearer to the range.
inline float ClampAngle(float angle, float min, float max) {
    if (angle < min) angle += 360;
    return angle > max ? angle - 360 : angle;
}

// A range whose end is smaller than its beginning goes through 180: (170, -170) is where one looks back.
inline bool IsAngleInsideRange(float angle, Vec2 range) {
    angle = ClampAngle(angle, -180, 180);
    return range.x < range.y ? range.x <= angle && angle <= range.y : angle > range.x || angle < range.y;
}

// What lies so far to both sides, as such a range.
inline Vec2 ConvertOffsetsToGlobalAngles(float angle, float offset) {
    const float to = std::abs(offset);
    return {ClampAngle(angle - to, -180, 180), ClampAngle(angle + to, -180, 180)};
}

// How far a turns clockwise, seen from above, until it looks as b does: above 0, and 360 where it does already
// or one looks nowhere.
inline float GetAngle360(Vec3 a, Vec3 b, Vec3 worldUp) {
    const float side = glm::dot(SetLength(glm::cross(a, b), 1), worldUp) >= 0 ? 1.f : -1.f;
    const Vec3 from = SetLength(a, 1), to = SetLength(b, 1);
    const float angle = from == Vec3(0) || to == Vec3(0)
                            ? 0
                            : side * glm::degrees(std::acos(std::clamp(glm::dot(from, to), -1.f, 1.f)));
    return angle <= 0 ? angle + 360 : angle;
}

// Part of that way, with a length between both.
inline Vec3 SlerpClockwise(Vec3 a, Vec3 b, float t, Vec3 worldUp) {
    t = std::clamp(t, 0.f, 1.f);
    const Vec3 normal = SetLength(glm::cross(a, b), 1);
    const Vec3 axis = normal == Vec3(0) ? worldUp : glm::dot(normal, worldUp) >= 0 ? normal : -normal;
    const Quat turn = glm::angleAxis(glm::radians(t * GetAngle360(a, b, worldUp)), axis);
    return turn * SetLength(a, std::lerp(glm::length(a), glm::length(b), t));
}
