/*
 * Works out prices and incomes of the event park's stations from the level and the station's
 * place. A price comes from the unlock formula, the first station's list or an exponential curve,
 * and the difficulty then multiplies it. Incomes use their own curve and no multiplier.
 */
#include "config/prices/EventBalanceConfig.h"

#include <algorithm>
#include <cmath>

double EventCurve::At(double level, int station, double steeper) const {
    return std::exp(steeper * Steepness * level + (Station * station + Start));
}

double EventUpgradeValueConfig::GetUpgradePrice(int stationIndex, int currentLevel, int) const {
    return _multiplier * GetPriceRaw(stationIndex, currentLevel);
}

double EventUpgradeValueConfig::GetPriceRaw(int stationIndex, int currentLevel) const {
    if (currentLevel <= 0)
        return _settings._candyShopUnlockPrice * std::pow(_settings._candyShopUnlockPriceCoefficient, stationIndex);
    if (stationIndex == 0 && currentLevel <= static_cast<int>(_prices.FirstStation.size()))
        return _prices.FirstStation[static_cast<std::size_t>(currentLevel) - 1];
    constexpr float last = 11; // station
    // Station 0 gets FirstFactor, station 11 and those beyond it LastFactor: the clamp stops the
    // line from running past it.
    const float way = std::clamp(static_cast<float>(stationIndex) / last, 0.f, 1.f);
    const float factor = _prices.FirstFactor + (_prices.LastFactor - _prices.FirstFactor) * way;
    return _prices.Upgrades.At(currentLevel, stationIndex, _settings._candyShopPriceCoefficient) *
           static_cast<double>(factor);
}

double EventIncomeValueConfig::GetRawProfit(int stationIndex, int currentLevel) const {
    return currentLevel <= 0 ? 0 : _prices.Incomes.At(currentLevel, stationIndex);
}
