#pragma once
#include <string>

#include "engine/frame/Clock.h"

// A moment as a script gives it, with the zone of the device's clock.
struct WallClock {
    Instant at;
    std::chrono::minutes zone{0};

    static WallClock Read(const std::string& text); // "2026-03-05 14:07:09 +03:00"
    static WallClock OfMachine();
    std::string Text() const;
};

std::chrono::seconds ReadSpan(const std::string& text); // "+10h", "-90m", "1d2h30m5s"
