#pragma once
#include <spdlog/fmt/fmt.h>

#include <algorithm>
#include <cmath>
#include <optional>
#include <string>
#include <string_view>

#include "engine/frame/Random.h"
#include "saves/InvariantNumbers.h"

// "12.3", "999", "2k", "2500m". Money is written by DoubleConverter.
inline std::string FormatFloat(float value) {
    if (std::isnan(value)) return "";
    const double amount = static_cast<double>(value);
    if (amount < 100) return fmt::format("{}", std::round(amount * 10) / 10);
    if (amount < 1000) return fmt::format("{:.0f}", std::round(amount));
    return amount < 1e6 ? fmt::format("{:.0f}k", std::round(amount / 1e3))
                        : fmt::format("{:.0f}m", std::round(amount / 1e6));
}

// Whatever the decimal mark: "1,5" and "1.5" are the same. Nothing when it is no number.
inline std::optional<float> StringToFloat(std::string value) {
    std::ranges::replace(value, ',', '.');
    const std::optional<double> number = ParseInvariant(value);
    return number ? std::optional(static_cast<float>(*number)) : std::nullopt;
}

// Russian letters, many of which look like Latin ones; all but the small yo.
inline bool DoesContainCyrillicSymbols(std::string_view text) {
    for (std::size_t i = 0; i + 1 < text.size(); ++i) {
        const int letter = (text[i] & 0x1F) << 6 | (text[i + 1] & 0x3F); // of two bytes, as all of them are
        if ((text[i] & 0xE0) == 0xC0 && ((0x410 <= letter && letter <= 0x44F) || letter == 0x401)) return true;
    }
    return false;
}

// Capitals and digits, as for a gift code. No secret: who knows some may guess the next.
inline std::string RandomString(Random& random, std::string_view rule, int length) {
    static constexpr std::string_view Letters = "ABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789";
    std::string text;
    for (int i = 0; i < length; ++i) text += random.Pick(rule, Letters);
    return text;
}
