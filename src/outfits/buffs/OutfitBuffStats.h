#pragma once
#include "engine/reactive/Reactive.h"

// What worn outfits give the whole park.
struct OutfitBuffStats {
    Reactive<float> AllProfitMultiplier{1};
    Reactive<float> EmployeeInstantServiceProbability{0};
    Reactive<float> EmployeeMotionSpeedMultiplier{1};
    Reactive<float> EmployeeServiceSpeedMultiplier{1};
    int AssistantProfitPercent = 0; // of the first one: what the assistant brings while he works
};
