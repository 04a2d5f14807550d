#pragma once
#include <boost/describe.hpp>

#include "engine/scene/Component.h"
#include "engine/scene/Given.h"
#include "engine/scene/Math.h"

class Clock;

// Its rect hops every few seconds: something waits there.
class Hops : public Component {
public:
    float _pause = 3;   // seconds from hop to hop
    float _height = 26; // units

    void Wake() override;
    void Enable() override { _time = 0; }
    void Update() override;

private:
    friend Container;
    struct Needs {
        const Clock& clock;
    };
    Given<Needs> _needs;
    Vec2 _home{0};
    float _time = 0;
};
BOOST_DESCRIBE_STRUCT(Hops, (), (_pause, _height))
