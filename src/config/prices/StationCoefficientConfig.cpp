#include "config/prices/StationCoefficientConfig.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr double Base[] = {50, 50, 40};  // by CoefficientType
constexpr double Third[] = {40, 40, 32}; // of the third station

// The first levels are a tenth easier. Single precision, as the prices that players know were made with it.
float DifficultyFactor(int level) {
    constexpr float easiest = 0.9f, full = 1;
    const float share = std::clamp(static_cast<float>(level - 1) / 5, 0.f, 1.f);
    return easiest + (full - easiest) * share;
}

} // namespace

double StationCoefficientConfig::GetStationCoefficient(int stationIndex, CoefficientType type, int level) {
    if (stationIndex <= 1) return 1;
    double coefficient = (stationIndex == 2 ? Third : Base)[static_cast<int>(type)];
    if (type != CoefficientType::Unlock) coefficient *= static_cast<double>(DifficultyFactor(level));
    return std::pow(coefficient, stationIndex);
}
