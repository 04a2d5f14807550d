#pragma once
#include <boost/describe.hpp>

#include "engine/reactive/Reactive.h"
#include "engine/scene/Component.h"
#include "engine/scene/Object.h"

class Button;
class Dashes;
class DashBalance;
class IdleRunningProgress;
class Label;
class Tweens;
struct LevelStats;

// Buys a dash. Where the run ends it leads in to the Big Fish.
class IdleRunningAccelerationButton : public Component {
public:
    Ref<::Button> _button;
    Ref<Label> _buttonLabel, _accelerationPriceTMP;
    Ref<Object> _accelerationLabel; // the price with its coin

    Signal<> Transited;         // the player goes in
    Reactive<bool> IsEndingNow; // he is still on his way to the door

    ::Button& Button() const { return *_button; }
    double Cost() const; // of a dash
    bool IsTooDear() const;

    void SetLockTo(bool isLocked);
    void Show(); // by a lesson, as the next
    void Hide();

    void Enable() override;
    void Disable() override { _enabled.Clear(); }

private:
    bool IsLevelCompleted() const;
    void UpdateState() const;
    void UpdateLook() const;
    void OnClick();

    friend Container;
    struct Needs {
        Dashes& dashes;
        const DashBalance& dashBalance;
        const IdleRunningProgress& idleRunningProgress;
        const LevelStats& levelStats;
        Tweens& tweens;
    };
    Given<Needs> _needs;
    bool _isLocked = false;
    Subscriptions _enabled;
};
BOOST_DESCRIBE_STRUCT(IdleRunningAccelerationButton, (),
                      (_button, _buttonLabel, _accelerationPriceTMP, _accelerationLabel))
