#pragma once
#include "engine/reactive/Reactive.h"
#include "engine/scene/Container.h"

struct LevelStats;

// The park's money as counters show it: what still flies to them is the player's already, but doesn't show yet.
class ShownMoney {
public:
    const Reactive<double>& Amount() const { return _amount; }

    void TakeOff(double amount); // just before it is given
    void Land(double share);     // of what took off
    void Settle();               // all that took off together has landed

    void Construct();
    static constexpr auto Inject = &ShownMoney::Construct;

private:
    void Update();

    friend Container;
    struct Needs {
        const LevelStats& levelStats;
    };
    Given<Needs> _needs;
    Reactive<double> _amount;
    double _moneyInTheAir = 0;
    int _flights = 0;
    Subscriptions _lifetime;
};
