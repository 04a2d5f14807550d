#pragma once
#include <boost/describe.hpp>

#include "engine/motion/Tween.h"
#include "engine/reactive/Reactive.h"
#include "engine/reactive/Subscription.h"
#include "engine/scene/Component.h"
#include "engine/scene/Math.h"

class Object;
class Tweens;

// Enlarges something while a finger is on the button beside it.
class ButtonUpscaler : public Component {
public:
    Object* _target = nullptr;
    float _scale = 1.1f;
    bool _isLocked = false; // fingers change nothing

    void Wake() override;
    void Enable() override;
    void Disable() override;

protected:
    virtual void OnPress();
    virtual void OnRelease();
    void ScaleTo(float scale);
    friend Container;
    struct Needs {
        Tweens& tweens;
    };
    Given<Needs> _needs;
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(ButtonUpscaler, (), (_target, _scale, _isLocked))

// Lets a button pulse while there is something to do, or anything else that has none.
class ButtonUpscalerWithBounce : public ButtonUpscaler {
public:
    float _bounceScale = 1.08f;                         // times its size at rest
    float _bounceDelay = 1.9f, _bounceDuration = 0.44f; // seconds, before the first pulse and of each

    void Enable() override;
    void Disable() override;

    void SetBounceCondition(const Reactive<bool>& condition);
    void TryStartBounce();
    void StopBounce();

private:
    void OnPress() override;
    void OnRelease() override;
    Vec3 _startScale{0};
    Tween _upgradeButtonSequence;
    bool _bounceCondition = true;
};
BOOST_DESCRIBE_STRUCT(ButtonUpscalerWithBounce, (ButtonUpscaler), (_bounceScale, _bounceDelay, _bounceDuration))

// Lets a button pulse every few seconds and rock to and fro, so that players press it next. A finger stops it.
class ButtonUpscalerWithRotation : public ButtonUpscaler {
public:
    float _bounceScale = 1.08f; // its size at the top of a pulse
    float _angleOffset = 5;     // degrees that it rocks to each side

    void Enable() override;
    void Disable() override;

    void SetBounceCondition(const Reactive<bool>& condition); // it rests while that is false
    void TryStartBounce();
    void StopBounce();

private:
    void OnPress() override;
    void OnRelease() override;
    Tween _upgradeButtonSequence, _rotateButtonSequence;
    bool _bounceCondition = true;
};
BOOST_DESCRIBE_STRUCT(ButtonUpscalerWithRotation, (ButtonUpscaler), (_bounceScale, _angleOffset))
