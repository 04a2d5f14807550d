#pragma once
#include "config/stations/StationType.h"

class LevelConfig;
struct IBalanceConfig;

// A reward that is worth as much as upgrades of a station: it means as much in any park.
class ICalculatableReward {
public:
    virtual ~ICalculatableReward() = default;
    virtual void SetCalculatedReward(double amount) = 0;

    // The price of so many levels, from the one after `startLevel` on.
    static double CalculateReward(StationType stationType, const LevelConfig& levelConfig, int startLevel,
                                  int levelAmount, const IBalanceConfig& balance, int levelIndex);
};
