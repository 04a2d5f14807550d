#pragma once
#include <string_view>

// The player's login to the copy of the game in the cloud. There is no cloud yet.
class CloudBootstrapPart {
public:
    void LogIn(std::string_view source) { static_cast<void>(source); } // "loading_popup", "main" or "settings"
};
