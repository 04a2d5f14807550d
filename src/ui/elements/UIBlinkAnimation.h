#pragma once
#include <boost/describe.hpp>

#include "engine/motion/Tween.h"
#include "engine/reactive/Signal.h"
#include "engine/scene/Component.h"
#include "engine/scene/Math.h"

class Random;
class Rect;
class Tweens;

// Lets a shine sweep over its object, again and again, as long as it is switched on.
class UIBlinkAnimation : public Component {
public:
    Rect* _blink = nullptr;
    Vec2 _startPosition{0}, _endPosition{0};          // units
    float _blinkDelay = 3.6f, _blinkDuration = 0.57f; // seconds
    bool _scaleAfterEnd = false;                      // the object jumps a little then
    bool _randomizeDelay = false;

    Signal<> OnStart;

    void Enable() override;
    void Disable() override;

private:
    friend Container;
    struct Needs {
        Tweens& tweens;
        Random& random;
    };
    Given<Needs> _needs;
    Tween _blinkSequence;
};
BOOST_DESCRIBE_STRUCT(UIBlinkAnimation, (),
                      (_blink, _startPosition, _endPosition, _blinkDelay, _blinkDuration, _scaleAfterEnd,
                       _randomizeDelay))
