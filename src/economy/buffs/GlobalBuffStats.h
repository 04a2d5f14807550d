#pragma once
#include "engine/reactive/Reactive.h"

// What the buffs bought with gems give in every park.
struct GlobalBuffStats {
    Reactive<float> AdCoefficientBuff{1};        // of the rewarded income boost
    Reactive<float> DoubleIncomeProbabilityBuff; // from 0 to 1: each payment can count twice
    Reactive<float> StartMoneyBuff;              // money in a new park
    Reactive<float> TipsChanceBuff;              // percent
    Reactive<float> TipsCoefficientBuff;
    Reactive<float> OfflineIncomeDurationBuff{1};
    Reactive<float> OfflineIncomeCoefficientBuff{1};

    Signal<> Bought; // one more level of any of them
};
