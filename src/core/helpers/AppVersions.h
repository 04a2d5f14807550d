#pragma once
#include <algorithm>
#include <array>
#include <cctype>
#include <charconv>
#include <stdexcept>
#include <string>
#include <string_view>

// "v1.5.3" is 1, 5 and 0: who compares versions doesn't care for the third number. Throws when the first two aren't
// there.
inline std::array<int, 3> ParseVersion(std::string_view version) {
    std::string digits(version);
    std::erase_if(digits, [](unsigned char c) { return c == ' ' || (c < 128 && std::isalpha(c)); });
    std::array<int, 3> parts{};
    const char* at = digits.data();
    const char* const end = at + digits.size();
    for (int i = 0; i < 2; ++i) {
        const auto read = std::from_chars(at, end, parts[static_cast<std::size_t>(i)]);
        const bool isOver = read.ptr == end ? i == 1 : *read.ptr == '.';
        if (read.ec != std::errc() || !isOver)
            throw std::invalid_argument("no version: '" + std::string(version) + "'");
        at = read.ptr + (read.ptr != end);
    }
    return parts;
}

// Each number by itself: 2.0 doesn't do where 1.5 is needed, as its second one is smaller.
inline bool IsVersionPlayable(std::string_view neededVersion, std::string_view appVersion) {
    return std::ranges::equal(ParseVersion(appVersion), ParseVersion(neededVersion), std::greater_equal<>());
}
