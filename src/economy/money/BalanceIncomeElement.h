#pragma once
#include <boost/describe.hpp>
#include <string>

#include "engine/motion/Tween.h"
#include "engine/reactive/Subscription.h"
#include "engine/scene/Component.h"

class Label;
class Rect;
class Tweens;

// A balance beside its icon, which jumps when the balance changes.
class BalanceIncomeElement : public Component {
public:
    Ref<Label> _label;
    Ref<Rect> _moneyIconRect;   // the icon
    Ref<Rect> _moneyParentRect; // where rewards fly to
    bool _useAnimations = true;
    float _moneyIconPunchDur = 0.5f;                                           // seconds; one swing, back to full size
    float _moneyIconPunchA = 0.5f, _moneyIconPunchB = 1, _moneyIconPunchW = 4; // amplitude, damping, stretch

    void Disable() override { _lifetimeDisposable.Clear(); }

    Rect& MoneyParentRect() const { return *_moneyParentRect; }
    ::Label& Label() const { return *_label; }

protected:
    void UpdateLabel(std::string value) const;
    void AnimateUpdate();
    void BumpLabel() const;

    Subscriptions _lifetimeDisposable; // while it is enabled

private:
    friend Container;
    struct Needs {
        Tweens& tweens;
    };
    Given<Needs> _needs;
    Tween _dumpingTween;
};
BOOST_DESCRIBE_STRUCT(BalanceIncomeElement, (),
                      (_label, _moneyIconRect, _moneyParentRect, _useAnimations, _moneyIconPunchDur, _moneyIconPunchA,
                       _moneyIconPunchB, _moneyIconPunchW))
