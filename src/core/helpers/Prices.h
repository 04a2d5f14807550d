/*
 * Shortens whole dollar amounts by cutting digits, and fractional ones by rounding.
 */
#pragma once
#include <spdlog/fmt/fmt.h>

#include <cmath>
#include <string>

// Prices in dollars, in a few letters: "$999", "$1.05K", "$12.3K", "$250K", "$2M".
inline std::string ConvertPrice(int price) {
    if (price < 1000) return fmt::format("${}", price);
    // 1059 gives 1 and 59 / 10 = 5, padded to "$1.05K".
    if (price < 10000) return fmt::format("${}.{:02}K", price / 1000, price % 1000 / 10);
    if (price < 100000) return fmt::format("${}.{}K", price / 1000, price % 1000 / 100);
    return price < 1000000 ? fmt::format("${}K", price / 1000) : fmt::format("${}M", price / 1000000);
}

// "$0.99", "$4.9"
inline std::string ConvertPrice(float price) {
    if (const float cents = std::nearbyint(price * 100); cents < 100) return fmt::format("$0.{:02.0f}", cents);
    // 4.99 rounds to 50 tenths, "$5.0"; 9.96 reaches 100 tenths and goes on as whole dollars,
    // "$10".
    if (const float tenths = std::nearbyint(price * 10); tenths < 100) return fmt::format("${:.1f}", tenths / 10);
    return ConvertPrice(static_cast<int>(std::nearbyint(price)));
}
