#include "rewards/ICalculatableReward.h"

#include <algorithm>

#include "config/LevelConfig.h"
#include "config/prices/IBalanceConfig.h"
#include "core/texts/DoubleConverter.h"

double ICalculatableReward::CalculateReward(StationType stationType, const LevelConfig& levelConfig, int startLevel,
                                            int levelAmount, const IBalanceConfig& balance, int levelIndex) {
    const auto& sequence = levelConfig._stationSequence;
    const auto place = static_cast<int>(std::ranges::find(sequence, stationType) - sequence.begin());
    const IPriceConfig& prices = balance.GetValueConfig(stationType).PriceValueConfig();
    double sum = 0;
    for (int level = startLevel; level < startLevel + levelAmount; ++level)
        sum += prices.GetUpgradePrice(place, level, levelIndex);
    return DoubleConverter::GetRightRounded(sum);
}
