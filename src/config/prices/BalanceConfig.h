/*
 * Ties the price and income formulas to one park's balance. BalanceConfig owns the coefficients of
 * parks and two building configs, one for the reception and one for the other stations, and
 * GetValueConfig picks between them. Each building config pairs a price formula with an income
 * formula. The formulas keep references instead of copies, so the Prices passed in must outlive
 * them.
 */
#pragma once
#include "config/prices/IBalanceConfig.h"
#include "config/prices/LevelCoefficientConfig.h"
#include "config/prices/Prices.h"

// Unlock and upgrade prices. The choice of useMeta is fixed at construction, so a change of it
// needs a new object.
class UpgradeValueConfig : public IPriceConfig {
public:
    UpgradeValueConfig(const Prices& prices, const BuildingPrices& firstTwo, const LevelCoefficientConfig& parks,
                       bool useMeta)
        : _prices(prices), _firstTwo(firstTwo), _parks(parks), _allPriceCoef(useMeta ? prices.Meta : 1) {}
    double GetUpgradePrice(int stationIndex, int currentLevel, int levelIndex) const override;

private:
    double GetDefaultPrice(int stationIndex, int currentLevel, int levelIndex) const;

    const Prices& _prices;
    // One of the curve sets inside Prices: BalanceConfig passes prices.Reception or prices.Second.
    const BuildingPrices& _firstTwo;
    const LevelCoefficientConfig& _parks;
    const double _allPriceCoef;
};

// Needs no coefficients of parks, since the raw profit depends on the building's place and level
// alone.
class IncomeValueConfig : public IIncomeConfig {
public:
    IncomeValueConfig(const Prices& prices, const BuildingPrices& firstTwo) : _prices(prices), _firstTwo(firstTwo) {}
    double GetRawProfit(int stationIndex, int currentLevel) const override;

private:
    const Prices& _prices;
    const BuildingPrices& _firstTwo;
};

class BuildingValueConfig : public IBuildingBalanceConfig {
public:
    // The first two buildings of a park have prices of their own.
    BuildingValueConfig(const Prices& prices, const BuildingPrices& firstTwo, const LevelCoefficientConfig& parks,
                        bool useMeta)
        : _upgradeValueConfig(prices, firstTwo, parks, useMeta), _incomeValueConfig(prices, firstTwo) {}
    const IPriceConfig& PriceValueConfig() const override { return _upgradeValueConfig; }
    // Inside this class the name now means this method, which is why the member below writes its
    // type with a leading "::".
    const IIncomeConfig& IncomeValueConfig() const override { return _incomeValueConfig; }

private:
    UpgradeValueConfig _upgradeValueConfig;
    ::IncomeValueConfig _incomeValueConfig;
};

// Prices and incomes of a park, with the remote values of its start.
class BalanceConfig : public IBalanceConfig {
public:
    BalanceConfig(const Prices& prices, const MRemoteConfig& remotes, const GameStats& gameStats, bool useMeta);
    // The building configs refer to the _levelCoefficientConfig of this very object. Those in a
    // copy would still refer to the one in the original, and dangle once that is gone.
    BalanceConfig(const BalanceConfig&) = delete;

    const IBuildingBalanceConfig& GetValueConfig(StationType stationType) const override {
        return stationType == StationType::Reception ? _receptionConfig : _buildingStatsConfig;
    }
    const ILevelUpgradeMultiplier& LevelUpgradeMultiplier() const override { return _levelCoefficientConfig; }

private:
    // Must stay the first member: members are built in the order of declaration, and both configs
    // below are given a reference to this one.
    const LevelCoefficientConfig _levelCoefficientConfig;
    const BuildingValueConfig _receptionConfig;
    const BuildingValueConfig _buildingStatsConfig; // of every other station
};
