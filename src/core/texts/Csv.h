#pragma once
#include <string>
#include <string_view>
#include <vector>

// The rows of a table whose fields stand between commas. Quoted ones may hold commas and line breaks.
std::vector<std::vector<std::string>> GetCSVFormatted(std::string_view text);
