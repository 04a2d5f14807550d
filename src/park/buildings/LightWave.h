#pragma once
#include <vector>

#include "engine/scene/Math.h"

class Figure;
class Model;
class Object;
class Tweens;

// A golden ring of light that runs out over the park: what stands where it passes leaps, and glows on for a moment. If
// it clears colours, it lights them for a moment instead, and things pop up out of the ground. It is only there to be
// seen.
struct LightWave {
    Vec3 from;
    float far;        // units to the last thing that it lights
    float speed;      // units a second
    float start = 0;  // units from there at which it begins
    float width = 3;  // units, half of the ring's
    float reach = 16; // units behind it in which things still leap and glow
    float covers = 1; // this share of their own colours
    bool hops = true; // or things stand still, and it only passes over them
    float clears = 0; // how muted they are until it comes

    double SecondsTo(Vec3 place) const; // from when it is run

    void Run(Tweens& tweens, Object& lasting, const std::vector<Model*>& models,
             const std::vector<Figure*>& people = {}) const;
};
