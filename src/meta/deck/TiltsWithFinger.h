#pragma once
#include <boost/describe.hpp>

#include "engine/scene/Component.h"
#include "engine/scene/Given.h"
#include "engine/scene/Math.h"

class Clock;
class Fingers;

// Leans its rect towards the finger that is on the screen, and back when there is none.
class TiltsWithFinger : public Component {
public:
    float _reach = 300;       // pixels from its middle at which it leans as far as it can
    Vec3 _degrees{22, 28, 4}; // as far as that: back and forth, sideways, over
    float _quickness = 10;    // share of the way a second

    void Disable() override;
    void Update() override;

private:
    friend Container;
    struct Needs {
        const Clock& clock;
        const Fingers& fingers;
    };
    Given<Needs> _needs;
    Vec2 _lean{0}; // from -1 to 1
};
BOOST_DESCRIBE_STRUCT(TiltsWithFinger, (), (_reach, _degrees, _quickness))
