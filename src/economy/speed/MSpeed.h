#pragma once
#include "engine/reactive/Reactive.h"

class MBoosters;

// The speed of the game (fast-forward): people walk and work so many times as fast, whatever the clock's time scale.
class MSpeed {
public:
    Reactive<float> AdBoost{1};
    Reactive<float> BoosterBoost{1}; // 2 while the time accelerator runs

    void Construct(MBoosters& boosters);
    static constexpr auto Inject = &MSpeed::Construct;

    const Reactive<float>& SpeedMultiplier() const { return _speedMultiplier.Value(); }

private:
    Derived<float> _speedMultiplier{[](float ad, float booster) { return ad * booster; }, AdBoost, BoosterBoost};
    Subscriptions _lifetime;
};
