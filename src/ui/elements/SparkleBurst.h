#pragma once
#include "core/pool/PooledBehaviour.h"
#include "engine/content/Templates.h"
#include "engine/scene/Math.h"

class MPool;
class Random;
class Tweens;

// Little stars that fly apart from the middle of its object, and fade.
class SparkleBurst : public Component {
public:
    TemplateOf<PooledBehaviour> _sparkle;
    int _count = 10;
    float _radius = 150;     // units
    float _duration = 0.55f; // seconds
    Vec2 _arc{0, 360};       // degrees between which they fly: 0 is to the right, 90 up

    void Play();

private:
    friend Container;
    struct Needs {
        MPool& mPool;
        Tweens& tweens;
        Random& random;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(SparkleBurst, (), (_sparkle, _count, _radius, _duration, _arc))
