#pragma once
#include <algorithm>

// Where the value stands between two numbers, carried over between two others. Beyond them it stops there.
inline float Remap(float value, float minA, float maxA, float minB, float maxB) {
    const float part = minA == maxA ? 0 : std::clamp((value - minA) / (maxA - minA), 0.f, 1.f);
    return minB + (maxB - minB) * part;
}
