#pragma once
#include "engine/reactive/Reactive.h"

// What the buffs bought with gems give in every park.
struct GlobalBuffStats {
    static constexpr float BaseOfflineSeconds = 7200; // that count, without buffs

    Reactive<float> AdDurationBuff{1};           // of the income boost for an ad
    Reactive<float> AdCoefficientBuff{1};        // of its strength
    Reactive<float> DoubleIncomeProbabilityBuff; // from 0 to 1: each payment can count twice
    Reactive<float> StartMoneyBuff;              // money in a new park
    Reactive<float> TipsChanceBuff;              // percent
    Reactive<float> TipsCoefficientBuff;
    Reactive<float> InvestorGemChance; // percent: he gives gems in place of money
    Reactive<float> OfflineIncomeDurationBuff{1};
    Reactive<float> OfflineIncomeCoefficientBuff{1};

    Signal<> Bought; // one more level of any of them
};
