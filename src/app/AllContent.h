#pragma once
#include <filesystem>
#include <string>
#include <vector>

// All that is wrong in assets/, a line each, with its file and place. When everything can be read, each park is played
// for a while, which shows what only the rules know.
std::vector<std::string> MistakesInContent();

// Those that reading alone finds.
std::vector<std::string> MistakesToRead(const std::filesystem::path& assets);
