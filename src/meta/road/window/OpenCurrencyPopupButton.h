/*
 * Declares a storage button that mirrors the idle currency in a bar, a notification and a
 * multiplier badge. It only reads the balance and the controller; its own state is one tween and
 * the subscriptions.
 */
#pragma once
#include <boost/describe.hpp>

#include "engine/motion/Tween.h"
#include "engine/reactive/Subscription.h"
#include "engine/scene/Component.h"
#include "engine/scene/Object.h"

class IdleCurrencyBalance;
class IdleCurrencyController;
class Label;
class Panel;
class Tweens;

// The bucket into which sand dollars come by themselves. It hops while it is full.
class OpenCurrencyPopupButton : public Component {
public:
    Ref<Panel> _bar;
    Ref<Object> _notificationBar, _fullBarBounceTarget;
    Ref<Label> _multiplier; // for who bought a larger income
    // Z stays 0: the hop stretches the flat widget in its plane only.
    Vec3 _bounceStrength{0.1f, 0.1f, 0};
    // With these values one round takes 0.3 + 1.2 = 1.5 seconds.
    float _bounceDuration = 0.3f, _bounceInterval = 1.2f; // seconds

    void Enable() override;
    void Disable() override;

private:
    void UpdateBar() const;
    void SetBouncing(bool on);

    friend Container;
    struct Needs {
        const IdleCurrencyController& idleCurrencyController;
        const IdleCurrencyBalance& idleCurrencyBalance;
        Tweens& tweens;
    };
    Given<Needs> _needs;
    // Repeats forever, so SetBouncing needs this handle to end it.
    Tween _bouncing;
    Subscriptions _enabled;
};
BOOST_DESCRIBE_STRUCT(OpenCurrencyPopupButton, (),
                      (_bar, _notificationBar, _fullBarBounceTarget, _multiplier, _bounceStrength, _bounceDuration,
                       _bounceInterval))
