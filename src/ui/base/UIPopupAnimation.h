#pragma once
#include <boost/describe.hpp>
#include <boost/mp11/list.hpp>

#include "engine/motion/Tween.h"

class Tweens;
class UIPopupAnimator;

// A way in which a window comes or goes.
class UIPopupAnimation {
public:
    virtual ~UIPopupAnimation() = default;
    virtual Tween Play(UIPopupAnimator& window, Tweens& tweens, float durationMultiplier) const = 0;
};

class UIPopupDefaultAnimation : public UIPopupAnimation { // swells out of its middle
public:
    Tween Play(UIPopupAnimator& window, Tweens& tweens, float durationMultiplier) const override;
};
BOOST_DESCRIBE_STRUCT(UIPopupDefaultAnimation, (), ())

class UIPopupSlidingAnimation : public UIPopupAnimation { // comes down from above the screen
public:
    Tween Play(UIPopupAnimator& window, Tweens& tweens, float durationMultiplier) const override;
};
BOOST_DESCRIBE_STRUCT(UIPopupSlidingAnimation, (), ())

class UIPopupSlidingClose : public UIPopupAnimation { // and back there
public:
    Tween Play(UIPopupAnimator& window, Tweens& tweens, float durationMultiplier) const override;
};
BOOST_DESCRIBE_STRUCT(UIPopupSlidingClose, (), ())

class UIPopupClosingAnimation : public UIPopupAnimation { // shrinks and fades
public:
    float _duration = 0.22f; // seconds
    Tween Play(UIPopupAnimator& window, Tweens& tweens, float durationMultiplier) const override;
};
BOOST_DESCRIBE_STRUCT(UIPopupClosingAnimation, (), (_duration))

class UIPopupGrowingAnimation : public UIPopupAnimation { // a small window over another, out of nothing
public:
    Tween Play(UIPopupAnimator& window, Tweens& tweens, float durationMultiplier) const override;
};
BOOST_DESCRIBE_STRUCT(UIPopupGrowingAnimation, (), ())

class UIPopupVanishingAnimation : public UIPopupAnimation { // and into nothing
public:
    float _duration = 0.24f; // seconds
    Tween Play(UIPopupAnimator& window, Tweens& tweens, float durationMultiplier) const override;
};
BOOST_DESCRIBE_STRUCT(UIPopupVanishingAnimation, (), (_duration))
