#pragma once
#include "engine/reactive/Reactive.h"

// The income boosts that run now. They go on from park to park.
class IncomeBoosts {
public:
    Reactive<float> PermanentBoost{1}; // 2 once it was bought
    Reactive<float> ShopBoost{1};      // the product of the offers that run
    Reactive<float> AdBoost{1};

    const Reactive<float>& IncomeMultiplier() const { return _incomeMultiplier.Value(); }

private:
    Derived<float> _incomeMultiplier{[](float ad, float shop, float permanent) { return ad * shop * permanent; },
                                     AdBoost, ShopBoost, PermanentBoost};
};
