#include "config/prices/EventBalanceConfig.h"

#include <algorithm>
#include <cmath>
#include <iterator>

#include "config/GameConfig.h"

namespace {

constexpr double PriceSteepness = 0.104378254275923, IncomeSteepness = 0.0769724444477425;

constexpr double FirstPriceFirstStation[] = {
    3,   4,   5,   5,   5,   6,   8,    9,    10,   11,   12,   16,   18,   20,   22,   24,   27,   36,  40,
    44,  49,  54,  70,  78,  86,  96,   106,  118,  149,  165,  184,  204,  226,  282,  313,  348,  386, 428,
    475, 586, 651, 722, 801, 889, 1090, 1210, 1340, 1490, 1650, 2000, 2220, 2460, 2730, 3030, 3370, 3740};

double GetPriceC(int stationIndex) { return 6.67069360574766 * stationIndex + 2.40133604425; }
double GetIncomeC(int stationIndex) { return 6.68303726212336 * stationIndex + 1.53299005532; }
double GetBalanceExp(double k, double c, double x) { return std::exp(k * x + c); }

// From 0.985 for the first station to 1.015 for the last, in single precision.
double GetStationFactor(int stationIndex) {
    constexpr float first = 0.985f, last = 1.015f;
    const float share = std::clamp(static_cast<float>(stationIndex) / 11, 0.f, 1.f);
    return static_cast<double>(first + (last - first) * share);
}

} // namespace

void EventUpgradeValueConfig::Construct(const IPriceMultiplier& priceMultiplier, const EventBalanceSettings& settings) {
    _priceMultiplier = &priceMultiplier;
    _settings = settings;
}

double EventUpgradeValueConfig::GetUpgradePrice(int stationIndex, int currentLevel, int) const {
    return _priceMultiplier->GetPriceMultiplier() * GetPriceRaw(stationIndex, currentLevel);
}

double EventUpgradeValueConfig::GetPriceRaw(int stationIndex, int currentLevel) const {
    if (currentLevel <= 0)
        return _settings._candyShopUnlockPrice * std::pow(_settings._candyShopUnlockPriceCoefficient, stationIndex);
    if (stationIndex == 0 && currentLevel <= static_cast<int>(std::size(FirstPriceFirstStation)))
        return FirstPriceFirstStation[currentLevel - 1];
    return GetPriceByCustomX(currentLevel, stationIndex) * GetStationFactor(stationIndex);
}

double EventUpgradeValueConfig::GetPriceByCustomX(double level, int stationIndex) const {
    return GetBalanceExp(_settings._candyShopPriceCoefficient * PriceSteepness, GetPriceC(stationIndex), level);
}

double EventIncomeValueConfig::GetRawProfit(int stationIndex, int currentLevel) const {
    return currentLevel <= 0 ? 0 : GetBalanceExp(IncomeSteepness, GetIncomeC(stationIndex), currentLevel);
}

void EventBalanceConfig::Construct(const MRemoteConfig&, bool, const GameConfig& gameConfig) {
    _eventDifficultyUpgradeMultiplier = EventDifficultyUpgradeMultiplier(gameConfig.EventDifficulty());
    _eventBuildingBalanceConfig._eventUpgradeValueConfig.Construct(_eventDifficultyUpgradeMultiplier,
                                                                   gameConfig.GetSettings());
}
