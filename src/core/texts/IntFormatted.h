#pragma once
#include <string>

// A multiplier or a share: "3", or "2.4" when it is no whole number.
std::string IntFormatted(float value);
