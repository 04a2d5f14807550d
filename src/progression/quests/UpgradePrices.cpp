#include "progression/quests/UpgradePrices.h"

#include <algorithm>

#include "config/LevelConfig.h"
#include "config/prices/IBalanceConfig.h"
#include "core/stats/GameStats.h"
#include "core/texts/DoubleConverter.h"
#include "engine/content/Services.h"
#include "park/levels/RunningLevel.h"

static const ServiceKind<UpgradePrices> upgradePricesKind;

double UpgradePrices::Sum(StationType stationType, int startLevel, int levelAmount) const {
    const auto& sequence = _needs->levelConfig._stationSequence;
    const auto index = static_cast<int>(std::ranges::find(sequence, stationType) - sequence.begin());
    const IPriceConfig& prices = _needs->runningLevel.Balance().GetValueConfig(stationType).PriceValueConfig();
    double sum = 0;
    for (int level = startLevel; level < startLevel + levelAmount; ++level)
        sum += prices.GetUpgradePrice(index, level, _needs->gameStats.LevelNumber());
    return DoubleConverter::GetRightRounded(sum);
}
