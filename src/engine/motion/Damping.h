#pragma once
#include <cmath>
#include <numbers>

// Where something is at a time, in seconds, that swings about 0 once in 4 / `stretch` seconds: at most `amplitude`
// away, ever less the larger `damping`. That began `start` seconds before the swing.
inline float GetDampingValue(float amplitude, float damping, float stretch, float time, float start) {
    const float angle = std::numbers::pi_v<float> / 2 * (stretch * time - 1);
    return amplitude * std::exp(-(time + start) * damping) * std::cos(angle);
}
