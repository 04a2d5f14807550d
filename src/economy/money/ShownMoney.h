#pragma once
#include "engine/reactive/Reactive.h"

struct LevelStats;

// The park's money as counters show it: what still flies to them is the player's already, but doesn't show yet.
class ShownMoney {
public:
    const Reactive<double>& Amount() const { return _amount; }

    void TakeOff(double amount); // just before it is given
    void Land(double share);     // of what took off
    void Settle();               // all that took off together has landed

    void Construct(const LevelStats& levelStats);
    static constexpr auto Inject = &ShownMoney::Construct;

private:
    void Update();

    const LevelStats* _levelStats = nullptr;
    Reactive<double> _amount;
    double _inTheAir = 0;
    int _flights = 0;
    Subscriptions _lifetime;
};
