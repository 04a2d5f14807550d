#pragma once
#include <boost/describe.hpp>

#include "engine/motion/Tween.h"
#include "engine/scene/Component.h"
#include "engine/scene/Given.h"

class Tweens;

// The lock beside it, which shakes and springs open before the player's eyes.
class AnimatableLock : public Component {
public:
    static constexpr double Opens = 0.72; // seconds until it is gone

    Tween AnimateUnlock();
    void ResetParams(); // closed

private:
    friend Container;
    struct Needs {
        Tweens& tweens;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(AnimatableLock, (), ())
