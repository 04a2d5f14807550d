#pragma once
#include <string_view>

#include "engine/reactive/Signal.h"

// The player's login to the copy of the game in the cloud. There is no cloud yet.
class CloudBootstrapPart {
public:
    // A copy from the cloud has taken the place of the saves: whoever keeps some of them in mind reads them again.
    Signal<> CloudGameReload;

    void LogIn(std::string_view source) { static_cast<void>(source); } // "loading_popup", "main" or "settings"
};
