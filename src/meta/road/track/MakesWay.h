#pragma once

#include <boost/describe.hpp>

#include "engine/motion/ShownMotion.h"
#include "engine/scene/Component.h"
#include "engine/scene/Math.h"

// Rests beside the road, and flies or leaps off when the runner comes near. Its child `Sitting` is seen until then,
// `Flying` from then on.
class MakesWay : public Component, public ShownMotion {
public:
    float _takesOff = 7;        // units ahead of the runner
    float _goneAfter = 14;      // units that he runs until it is where it flies
    Vec3 _fliesTo{3, 6.5f, 16}; // from its seat
    float _bow = 0;             // units that it rises above the straight way, in the middle

    void Show(double time) override;
};
BOOST_DESCRIBE_STRUCT(MakesWay, (), (_takesOff, _goneAfter, _fliesTo, _bow))
