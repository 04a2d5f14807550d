/*
 * Walks through a station's levels and proposes a profit upgrade wherever the next price has grown
 * too large against the income. Difficulty is the natural logarithm of price divided by income.
 * Each proposal multiplies the income assumed for later levels, so the steps depend on each other
 * and must run in ascending order. Prices are drawn at random between two neighbouring levels, so
 * they depend on the state of the given Random.
 */
#include "economy/calculators/StationLevelUpgradeCalculator.h"

#include <spdlog/spdlog.h>

#include <algorithm>
#include <cmath>

#include "config/GameConfig.h"
#include "config/prices/IBalanceConfig.h"
#include "core/texts/DoubleConverter.h"
#include "economy/upgrades/LevelUpgrade.h"
#include "engine/frame/Random.h"
#include "park/buildings/BuildingComponent.h"

UpgradeData StationLevelUpgradeCalculator::CalculateData(int levelIndex, int stationIndex,
                                                         const std::vector<double>& thresholdDifficulties,
                                                         StationType stationType,
                                                         const std::vector<const ChangeStationProfit*>& leftUpgrades) {
    const LevelConfig& park = _gameConfig.GetLevelConfig(levelIndex);
    // The station at index 0 takes the reception's balance, whatever type was passed.
    const IBuildingBalanceConfig& config =
        _balance.GetValueConfig(stationIndex == 0 ? StationType::Reception : stationType);
    const auto priceOf = [&](int level) {
        return config.PriceValueConfig().GetUpgradePrice(stationIndex, level, levelIndex);
    };
    UpgradeData proposed;
    double reached = 1; // by the upgrades proposed so far
    for (int level = 1; level <= park._buildingMaxLvl; ++level) {
        const float handwritten =
            IncludeHandheldMultiplier ? GetHandwrittenMultiplier(leftUpgrades, stationType, priceOf(level)) : 1;
        const std::size_t step = proposed.Values.size();
        // With thresholds 4.25 and 6, the first proposal is measured against 4.25 and all later
        // ones against 6. The list must not be empty, or size() - 1 would wrap around.
        const double threshold = thresholdDifficulties[std::min(step, thresholdDifficulties.size() - 1)];
        if (GetDifficulty(config, stationIndex, level, levelIndex, reached * static_cast<double>(handwritten)) <=
            threshold)
            continue;
        const double coefficient = GetLevelUpgradeCoefficient(static_cast<int>(step));
        const double between = static_cast<double>(_random.Range("UpgradePrice", 0.f, 1.f));
        // Prices of 100 and 200 with a draw of 0.25 give 125 before rounding. At the last level
        // this also asks for the price of one level beyond it.
        const double price = DoubleConverter::GetRightRounded(Lerp(priceOf(level), priceOf(level + 1), between));
        proposed.Values.emplace_back(price, static_cast<float>(coefficient));
        spdlog::warn("{}, {}, {}", coefficient, DoubleConverter::ToPrettyString(price), price);
        // A first factor of 3 lowers the difficulty of later levels by ln 3, about 1.1.
        reached *= coefficient;
    }
    return proposed;
}

float StationLevelUpgradeCalculator::GetHandwrittenMultiplier(const std::vector<const ChangeStationProfit*>& upgrades,
                                                              StationType stationType, double currentCost) {
    float product = 1;
    // Counts upgrades of this station type that cost no more than the level's price; if there are
    // none, the product stays 1.
    for (const ChangeStationProfit* upgrade : upgrades)
        if (upgrade->StationType() == stationType && upgrade->RawCost() <= currentCost)
            product *= upgrade->ProvidedValue();
    return product;
}

double StationLevelUpgradeCalculator::GetLevelUpgradeCoefficient(int caseIndex) {
    static constexpr double First[] = {3, 5, 10, 20, 50, 100, 200, 400, 800, 1600, 3200};
    static constexpr int Last = std::size(First) - 1;
    // Beyond the table each step doubles: index 11 gives 6400, index 12 gives 12800. The index
    // must not be negative.
    return caseIndex <= Last ? First[caseIndex] : std::ldexp(First[Last], caseIndex - Last);
}

double StationLevelUpgradeCalculator::GetDifficulty(const IBuildingBalanceConfig& config, int stationIndex, int level,
                                                    int levelIndex, double profitMultiplier) const {
    const double income = config.IncomeValueConfig().GetRawProfit(stationIndex, level) * profitMultiplier *
                          static_cast<double>(BuildingComponent::GetAutoMultiplier(level, _gameConfig));
    // A price of 7000 at an income of 100 gives ln 70, about 4.248, just under a threshold of
    // 4.25; 7200 gives about 4.277 and is over it.
    return std::log(config.PriceValueConfig().GetUpgradePrice(stationIndex, level, levelIndex) / income);
}
