#pragma once
#include "config/stations/StationType.h"

// What things cost and earn, by the building's place in the park's order, its level and the number of the park. The
// parks have one such balance, the event's park another.

struct IPriceConfig {
    virtual ~IPriceConfig() = default;
    // From this level to the next; at level 0, of unlocking the building.
    virtual double GetUpgradePrice(int stationIndex, int currentLevel, int levelIndex) const = 0;
};
struct IIncomeConfig {
    virtual ~IIncomeConfig() = default;
    virtual double GetRawProfit(int stationIndex, int currentLevel) const = 0; // of one service
};
struct IBuildingBalanceConfig {
    virtual ~IBuildingBalanceConfig() = default;
    virtual const IPriceConfig& PriceValueConfig() const = 0;
    virtual const IIncomeConfig& IncomeValueConfig() const = 0;
};
struct ILevelUpgradeMultiplier { // of the prices of level upgrades
    virtual ~ILevelUpgradeMultiplier() = default;
    virtual double GetUpgradeMultiplier() const = 0;
};
struct IBalanceConfig {
    virtual ~IBalanceConfig() = default;
    virtual const IBuildingBalanceConfig& GetValueConfig(StationType stationType) const = 0;
    virtual const ILevelUpgradeMultiplier& LevelUpgradeMultiplier() const = 0;
};
