#pragma once
#include <cstdint>
#include <filesystem>
#include <vector>

#include "engine/scene/Math.h"

// A picture, such as a screenshot: pixels in rows from the top.
struct Picture {
    int width = 0, height = 0;
    std::vector<glm::u8vec4> pixels;

    void Save(const std::filesystem::path& png) const; // throws when it can't be written
};
