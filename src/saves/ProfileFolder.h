#pragma once
#include <filesystem>

// Where the game keeps its data, for features that keep files of their own there.
struct ProfileFolder {
    std::filesystem::path path;
};
