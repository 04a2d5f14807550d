#pragma once
#include <algorithm>
#include <cmath>
#include <span>

// Limits the volume, so that many sounds at once aren't cut off at the loudest value: turns all of them down together,
// and up again within a moment.
class Limiter {
public:
    static constexpr float Most = 0.9f;

    void Apply(std::span<float> stereo) {
        for (std::size_t i = 0; i + 1 < stereo.size(); i += 2) {
            float &left = stereo[i], &right = stereo[i + 1];
            _loudest = std::max({std::abs(left), std::abs(right), Most, _loudest * Release});
            left *= Most / _loudest;
            right *= Most / _loudest;
        }
    }

private:
    static constexpr float Release = 0.99985f; // a sample: half as much in a tenth of a second
    float _loudest = Most;
};
