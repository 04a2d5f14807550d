#pragma once
#include "engine/reactive/Reactive.h"
#include "engine/scene/Math.h"

// The device's screen (viewport): its resolution and shape, in pixels. Places on it count from the lower left corner.
class Screen {
public:
    struct Margins { // what a cut-out or a rounded corner takes, in pixels
        float left = 0, top = 0, right = 0, bottom = 0;
        bool operator==(const Margins&) const = default;
    };
    Reactive<Vec2> Size{{720, 1280}};
    Reactive<Margins> Safe;
    int PicturesShown = 0; // since the game's start

    float Aspect() const { return Size.Get().x / Size.Get().y; }
};
