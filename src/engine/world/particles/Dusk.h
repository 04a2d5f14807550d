#pragma once
#include <boost/describe.hpp>

#include "engine/scene/Component.h"

class Clock;

// A great moment deserves the stage: from when its object appears evening falls over the world around it, and lifts
// again. Particles and whatever shines keep their light.
class Dusk : public Component {
public:
    using ListedAs = Dusk;

    float _darkness = 0.5f; // 0: as by day, 1: deep night
    float _lit = 0;         // units around its object that stay light, in the object's own size
    float _falls = 0.25f;   // seconds
    float _stays = 0.5f;
    float _lifts = 0.6f;

    void Enable() override;
    float Darkness() const; // now

private:
    friend Container;
    struct Needs {
        const Clock& clock;
    };
    Given<Needs> _needs;
    double _since = 0; // game time
};
BOOST_DESCRIBE_STRUCT(Dusk, (), (_darkness, _lit, _falls, _stays, _lifts))
