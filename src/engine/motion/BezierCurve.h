#pragma once
#include <algorithm>
#include <array>
#include <glm/common.hpp>

// The place at `t`, from 0 to 1, of the curve that leaves the first point for the last and is drawn towards those
// between them: `GetPointOn(std::array{start, bend, end}, t)` is a quadratic Bezier curve, with four points it is a
// cubic one.
template <class Point, std::size_t Count>
Point GetPointOn(std::array<Point, Count> points, float t) {
    for (std::size_t left = Count - 1; left > 0; --left)
        for (std::size_t i = 0; i < left; ++i) points[i] = glm::mix(points[i], points[i + 1], std::clamp(t, 0.f, 1.f));
    return points[0];
}
