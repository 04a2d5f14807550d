#pragma once
#include "engine/reactive/Reactive.h"

class Random;

// What slotted cards give the park, in percent.
struct MetaBuffStats {
    Reactive<float> CurrentProfitBuff;
    float InstantServiceProbability = 0;
    float TripleIncomeProbability = 0;
    float WorkersSpeedUpProbability = 0;

    bool DrawInstantService(Random& random) const;
    bool DrawTripleIncome(Random& random) const;
    bool DrawWorkersSpeedUp(Random& random) const;
};
