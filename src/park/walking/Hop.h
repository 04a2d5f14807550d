#pragma once
#include "engine/scene/Math.h"

// How somebody is seen to get from place to place: ducks, flies an arc, lands and comes up again.
class Hop {
public:
    struct Look {
        Vec3 shift{0};  // from where it goes
        float tall = 1; // of its height
    };
    void Begin(Vec3 from, double time); // in seconds; perhaps later
    Look At(double time, Vec3 to) const;

private:
    double _begins = -1;
    Vec3 _from{0};
};
