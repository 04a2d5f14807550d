#pragma once
#include <boost/describe.hpp>
#include <string>

#include "economy/buying/IPriced.h"
#include "engine/reactive/Reactive.h"
#include "engine/scene/Component.h"
#include "engine/scene/Object.h"
#include "view/input/HeldFinger.h"

class Button;
class Clock;
class Dashes;
class DashBalance;
class IdleRunningProgress;
class Label;
class Texts;
class Tweens;
struct LevelStats;

// Buys a dash, and more while it is held. Where the run ends it leads in to the Big Fish.
class IdleRunningAccelerationButton : public Component, public IPriced {
public:
    Ref<::Button> _button;
    Ref<Label> _buttonLabel, _accelerationPriceTMP;
    Ref<Object> _accelerationLabel; // the price with its coin

    Signal<> Transited;         // the player goes in
    Reactive<bool> IsEndingNow; // he is still on his way to the door

    ::Button& Button() const override { return *_button; }
    double Cost() const override; // of a dash
    bool IsTooDear() const override;

    void SetLockTo(bool isLocked);
    void Show();
    void Hide();

    void Enable() override;
    void Disable() override;
    void Update() override;

private:
    bool IsLevelCompleted() const;
    void UpdateState() const;
    void UpdateLook() const;
    std::string PriceText() const;
    void OnClick();

    friend Container;
    struct Needs {
        Dashes& dashes;
        const DashBalance& dashBalance;
        const IdleRunningProgress& idleRunningProgress;
        const LevelStats& levelStats;
        Texts& texts;
        Tweens& tweens;
        const Clock& clock;
    };
    Given<Needs> _needs;
    bool _isLocked = false;
    HeldFinger _finger;
    Subscriptions _enabled;
};
BOOST_DESCRIBE_STRUCT(IdleRunningAccelerationButton, (),
                      (_button, _buttonLabel, _accelerationPriceTMP, _accelerationLabel))
