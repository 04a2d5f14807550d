#pragma once
#include <algorithm>
#include <cmath>

#include "engine/scene/Math.h"

// Questions about numbers and lines. What is asked more often stands in engine/scene/.

// Between both ends, whichever is smaller.
inline bool IsInside(Vec2 range, float value) {
    return std::min(range.x, range.y) <= value && value <= std::max(range.x, range.y);
}

// Whether a small amount needs no decimals. Amounts from 1000 on are written in another way.
inline bool IsInt(double value) { return value <= 999.5 && static_cast<float>(value - std::nearbyint(value)) == 0; }

// Which part of the way from a to b a point stands beside: below 0 before it, above 1 beyond.
inline float InverseLerp(Vec3 a, Vec3 b, Vec3 point) { return glm::dot(point - a, b - a) / glm::dot(b - a, b - a); }

// The nearest place to it on the line through a and b.
inline Vec2 GetProjection(Vec2 point, Vec2 a, Vec2 b) {
    const Vec2 along = b - a;
    return a == b ? a : a + along * (glm::dot(point - a, along) / glm::dot(along, along));
}
