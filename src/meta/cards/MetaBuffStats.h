#pragma once
#include "engine/reactive/Reactive.h"

class Random;

// What the player's cards give the park. Chances are in percent, and stay as the last card told them, be it in no slot.
struct MetaBuffStats {
    Reactive<float> CurrentProfitBuff; // percent of income, of all slotted cards
    float InstantServiceProbability = 0;
    float TripleIncomeProbability = 0;
    float WorkersSpeedUpProbability = 0;
    Reactive<float> OfflineMultiplier{1}; // of the time that the idle storage fills for

    bool DrawInstantService(Random& random) const;
    bool DrawTripleIncome(Random& random) const;
    bool DrawWorkersSpeedUp(Random& random) const;
};
