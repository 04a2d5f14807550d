#include "core/texts/IntFormatted.h"

#include <spdlog/fmt/fmt.h>

#include <cmath>

std::string IntFormatted(float value) {
    const float whole = std::nearbyint(value);
    return std::abs(value - whole) <= 0.001f ? fmt::format("{:.0f}", whole) : fmt::format("{:.1f}", value);
}
