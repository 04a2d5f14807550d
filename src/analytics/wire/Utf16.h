#pragma once
#include <cstddef>
#include <string_view>

// The server counts letters in UTF-16: two for each that lies beyond the first 65,536.
std::size_t Utf16Length(std::string_view utf8);
std::string_view TrimLength(std::string_view utf8, std::size_t limit); // cuts between two letters
