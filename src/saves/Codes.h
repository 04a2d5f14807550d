#pragma once
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

// Bytes as text, and digests.
std::string ToBase64(const std::vector<std::uint8_t>& bytes);
std::vector<std::uint8_t> FromBase64(std::string_view text); // empty when it is none
std::string Sha256Hex(std::string_view text);                // 64 lower-case digits
