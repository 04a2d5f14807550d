#pragma once
#include <spdlog/spdlog.h>

#include <algorithm>
#include <string_view>

// Farther than the game can reach, though two such numbers can still be added, or multiplied where they have a point.
template <class Number>
inline constexpr Number Farthest{};
template <>
inline constexpr int Farthest<int> = 10'000'000;
template <>
inline constexpr float Farthest<float> = 1e18f;
template <>
inline constexpr double Farthest<double> = 1e100;

// What a saved file or a copy from the cloud says may be damaged or made up, and the game counts, makes and multiplies
// by it: what lies beyond is cut to that, infinite or not. False when there was nothing to cut.
template <class Number>
bool CutToReach(Number& number, Number most = Farthest<Number>) {
    if (number >= -most && number <= most) return false;
    number = number == number ? std::clamp(number, -most, most) : 0;
    return true;
}

// The same, and the log says so. Of what is made one by one the caller says how much there can be.
template <class Number>
Number WithinReach(std::string_view what, Number number, Number most = Farthest<Number>) {
    const Number saved = number;
    if (CutToReach(number, most)) spdlog::error("{} can't be {}: it is cut to {}", what, saved, number);
    return number;
}
