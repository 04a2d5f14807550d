#pragma once
#include <cmath>
#include <optional>

#include "engine/scene/Math.h"

// Small changes of vectors. What adds, scales, mixes or compares them, glm has.

struct Components {
    std::optional<float> x = {}, y = {}, z = {};
};
// `With(place, {.y = 2})` is the same place, but that high.
template <int Length>
glm::vec<Length, float> With(glm::vec<Length, float> v, const Components& others) {
    v.x = others.x.value_or(v.x);
    v.y = others.y.value_or(v.y);
    if constexpr (Length > 2) v.z = others.z.value_or(v.z);
    return v;
}

// On the ground, seen from above.
inline Vec2 ToXZ(Vec3 v) { return {v.x, v.z}; }
inline Vec3 FromXZ(Vec2 v, float y = 0) { return {v.x, y, v.y}; }
inline Vec3 GetX0Z(Vec3 v) { return {v.x, 0, v.z}; }

// Next to no length has no direction, and stays 0.
template <int Length>
glm::vec<Length, float> SetLength(glm::vec<Length, float> v, float length) {
    const float now = glm::length(v);
    return now > 1e-5f ? v / now * length : glm::vec<Length, float>(0);
}

inline Vec2 GetDirection(float radianAngle) { return {std::cos(radianAngle), std::sin(radianAngle)}; }
