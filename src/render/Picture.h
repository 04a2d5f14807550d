#pragma once
#include <cstdint>
#include <filesystem>
#include <vector>

#include "engine/scene/Math.h"

// Pixels in rows from the top.
struct Picture {
    int width = 0, height = 0;
    std::vector<glm::u8vec4> pixels;

    void Save(const std::filesystem::path& png) const; // throws when it can't be written
};
