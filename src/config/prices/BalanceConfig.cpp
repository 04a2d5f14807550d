/*
 * Works out what buildings cost and earn from the tables in Prices. A price starts from a curve
 * over the building's level and is multiplied by a coefficient of the park and one of the
 * building's place; a profit takes the curve and the place, but not the park. Places count from 0,
 * and places 0 and 1 use a set of curves handed to the constructor, while later ones share
 * prices.Others.
 */
#include "config/prices/BalanceConfig.h"

#include <algorithm>
#include <cmath>

// From the place of a building in the park's order on. The first levels are easier.
static double StationCoefficient(const Prices& prices, int station, double StationCoefficients::*kind, int level) {
    if (station <= 1) return 1;
    double coefficient = (station == 2 ? prices.ThirdStation : prices.Stations).*kind;
    if (kind != &StationCoefficients::Unlock) {
        // Grows from 0 at level 1 to 1 at level EasyLevels + 1, so EasyLevels must be above 0.
        // With EasyLevels 10 and EasiestShare 0.8, level 6 is halfway and the coefficient is
        // multiplied by 0.9.
        const float way = std::clamp(static_cast<float>(level - 1) / static_cast<float>(prices.EasyLevels), 0.f, 1.f);
        coefficient *= static_cast<double>(prices.EasiestShare + (1 - prices.EasiestShare) * way);
    }
    // The easing above is raised to the power as well: a share of 0.9 counts as 0.81 at place 2.
    return std::pow(coefficient, station);
}

double UpgradeValueConfig::GetUpgradePrice(int stationIndex, int currentLevel, int levelIndex) const {
    if (!_parks.UsesNewBalance()) return GetDefaultPrice(stationIndex, currentLevel, levelIndex);
    constexpr int parks = LevelCoefficientConfig::ParksInCycle;
    // The quotient tells how many full rounds of parks are done, the remainder which park of the
    // round this is. If a round had 10 parks, level index 23 would be park 3 with the modifier of
    // round 2.
    return _parks.GetCycleModifier(levelIndex / parks) *
           GetDefaultPrice(stationIndex, currentLevel, levelIndex % parks);
}

double UpgradeValueConfig::GetDefaultPrice(int stationIndex, int currentLevel, int levelIndex) const {
    const double park = _parks.GetLevelCoefficient(levelIndex);
    // Level 0 asks for the price of unlocking, which is nothing for the first two places.
    if (currentLevel <= 0 && stationIndex <= 1) return 0;
    if (currentLevel <= 0)
        return park * _prices.Unlock * StationCoefficient(_prices, stationIndex, &StationCoefficients::Unlock, 0);
    // Unlocking has returned by now, so _allPriceCoef raises upgrades alone.
    const BuildingPrices& own = stationIndex > 1 ? _prices.Others : _firstTwo;
    return own.Upgrades.At(currentLevel) * park *
           StationCoefficient(_prices, stationIndex, &StationCoefficients::Upgrade, currentLevel) * _allPriceCoef;
}

double IncomeValueConfig::GetRawProfit(int stationIndex, int currentLevel) const {
    if (currentLevel <= 0) return 0;
    const BuildingPrices& own = stationIndex > 1 ? _prices.Others : _firstTwo;
    return own.Incomes.At(currentLevel) *
           StationCoefficient(_prices, stationIndex, &StationCoefficients::Profit, currentLevel);
}

BalanceConfig::BalanceConfig(const Prices& prices, const MRemoteConfig& remotes, const GameStats& gameStats,
                             bool useMeta)
    : _levelCoefficientConfig(prices.Parks, remotes, gameStats),
      _receptionConfig(prices, prices.Reception, _levelCoefficientConfig, useMeta),
      _buildingStatsConfig(prices, prices.Second, _levelCoefficientConfig, useMeta) {}
