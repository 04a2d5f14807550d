#pragma once
#include "engine/scene/Math.h"

// What lies over the colours of a model, for a moment or for long.
struct Finish {
    float muted = 0;                // closed zones: how far all colours have gone into a pale haze, 0 to 1
    float alpha = 1;                // below 1 it is see-through
    Color flash{1, 1, 1, 0};        // covers the model by its alpha
    Color glow{1, 1, 1, 0};         // light from within: by its alpha the model's own colours get brighter
    Color rim{1, 1, 1, 0};          // edges a white line round the model; alpha: how wide both are, in units
    Color sweepColor{1, 1, 1, 0.8}; // a band of light that runs over the model
    Vec3 sweepNormal{0, 1, 0};      // the band lies across this direction ...
    float sweepPlace = -1000;       // ... this far along it from the origin of the world
    float sweepWidth = 0.6f;
    bool endsAtSweep = false;   // what the band hasn't reached isn't there yet
    bool shinesToSweep = false; // flash and glow are only there before the band
    float waveReach = 0;        // above 0 the band is a ring: so many units behind it things still leap and glow ...
    Vec2 waveFrom{0};           // ... and this, x and z, is its middle
    float waveClears = 0;       // it brings colours: so muted is what lies beyond it

    bool IsPlain() const { return flash.a <= 0 && glow.a <= 0 && rim.a <= 0 && sweepPlace <= -1000 && alpha >= 1; }
    bool operator==(const Finish&) const = default;
};
