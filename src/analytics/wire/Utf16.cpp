#include "analytics/wire/Utf16.h"

// Of the letter that begins with this byte; none for the bytes that follow it.
static std::size_t UnitsOf(char byte) {
    const auto bits = static_cast<unsigned char>(byte);
    return bits >= 0xf0 ? 2 : (bits & 0xc0) == 0x80 ? 0 : 1;
}

std::size_t Utf16Length(std::string_view utf8) {
    std::size_t length = 0;
    for (const char byte : utf8) length += UnitsOf(byte);
    return length;
}

std::string_view TrimLength(std::string_view utf8, std::size_t limit) {
    std::size_t length = 0;
    for (std::size_t i = 0; i < utf8.size(); ++i)
        if ((length += UnitsOf(utf8[i])) > limit) return utf8.substr(0, i);
    return utf8;
}
