#pragma once
#include <string>

#include "engine/reactive/Signal.h"

// Deep links: those that open the game.
struct AppLinks {
    std::string launched;       // the one that started it; empty when it was started like any other
    Signal<std::string> Opened; // one that the player followed while it runs

    void Open(const std::string& link); // before anybody listens it is the one that started the game
};
