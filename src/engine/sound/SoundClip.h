#pragma once
#include <string>

#include "engine/content/Read.h"

// A setting that names a recording of assets/sounds: "Splash", "music/Park".
struct SoundClip {
    std::string name;
    explicit operator bool() const { return !name.empty(); }
    bool operator==(const SoundClip&) const = default;
};

void Read(const json::value& value, SoundClip& out, Reading& reading, const Place& at);
