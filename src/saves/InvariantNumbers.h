#pragma once
#include <optional>
#include <string>
#include <string_view>

// Numbers as they stand in saves, the same on every device: 1500.5, 10, 1E+15. The shortest text that reads back.
std::string ToInvariantText(double number);
std::string ToInvariantText(float number);

// Also takes what a person may have written: spaces, signs, parentheses for less than zero, group separators.
std::optional<double> ParseInvariant(std::string_view text);
