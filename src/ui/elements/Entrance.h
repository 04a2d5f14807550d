#pragma once
#include <boost/describe.hpp>

#include "engine/scene/Component.h"
#include "engine/scene/Math.h"

class Tweens;

// Lets its rect pop up a moment after the window that it belongs to, and settle at its place.
class Entrance : public Component {
public:
    float _delay = 0.4f, _duration = 0.35f; // seconds
    Vec2 _offset{0};                        // units from its place
    float _from = 0;                        // times its size: above 1 it comes down like a stamp

    void Enable() override;
    void Disable() override;

private:
    friend Container;
    struct Needs {
        Tweens& tweens;
    };
    Given<Needs> _needs;
    Vec2 _home{0};
};
BOOST_DESCRIBE_STRUCT(Entrance, (), (_delay, _duration, _offset, _from))
