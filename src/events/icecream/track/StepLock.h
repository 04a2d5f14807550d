#pragma once
#include <boost/describe.hpp>

#include "engine/motion/Tween.h"
#include "engine/scene/Component.h"

class Image;
class Tweens;

// The lock of a step, which swings open before the player's eyes.
class StepLock : public Component {
public:
    Ref<Image> _lockHandle, _lockBody;

    Tween Open(); // until it is gone
    void Shut();  // as it was before

private:
    friend Container;
    struct Needs {
        Tweens& tweens;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(StepLock, (), (_lockHandle, _lockBody))
