#pragma once
#include "engine/reactive/Reactive.h"

// What worn outfits give the whole park.
struct OutfitBuffStats {
    Reactive<float> AllProfitMultiplier{1};
    Reactive<float> EmployeeInstantServiceProbability{0};
    Reactive<float> EmployeeMotionSpeedMultiplier{1};
    Reactive<float> EmployeeServiceSpeedMultiplier{1};
};
