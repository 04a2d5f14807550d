#pragma once
#include <functional>
#include <string>

// Keeps a picture of what the player sees in a file. Only where there is a window, somebody has one.
struct ScreenCapture {
    std::function<void(const std::string& file)> Keep;
};
