#pragma once
#include "engine/scene/Component.h"
#include "engine/scene/Given.h"
#include "engine/scene/Math.h"

class Random;
class Tweens;

// Now and then its object gives a little jump.
class RandomButtonBouncer : public Component {
public:
    Vec2 _bounceWindow{4, 9};        // seconds from one to the next, at least and at most
    Vec2 _bouncePower{0.06f, 0.12f}; // of its size, likewise

    void Enable() override;

private:
    Task<> Bounce();

    friend Container;
    struct Needs {
        Tweens& tweens;
        Random& random;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(RandomButtonBouncer, (), (_bounceWindow, _bouncePower))
