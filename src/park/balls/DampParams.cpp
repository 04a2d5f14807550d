#include "park/balls/DampParams.h"

#include <algorithm>
#include <cmath>
#include <numbers>

void DampParams::Create() {
    static constexpr float Pi = std::numbers::pi_v<float>;
    _points.clear();
    float sum = 0;
    for (int i = 0; i < _precision; ++i) {
        const float t = static_cast<float>(i) / static_cast<float>(_precision);
        sum += std::sin((static_cast<float>(_amountOfWaves) * 2 * Pi + Pi / 2) * t) * (1 - t);
        _points.push_back(sum);
    }
}

float DampParams::Evaluate(float t) const {
    const int last = _precision - 1;
    const int point = std::clamp(static_cast<int>(std::nearbyint(static_cast<float>(last) * t)), 0, last);
    return _points[static_cast<std::size_t>(point)] / _points.back();
}
