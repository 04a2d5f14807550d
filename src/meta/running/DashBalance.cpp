/*
 * Works out the price of each dash and what a dash or a finished stage pays. Prices follow an
 * exponential curve, fitted between a small first price and the last upgrade price of the last
 * station. Rewards take a total income and split it over the stages and sub-stages of the run. The
 * stored price of the next dash changes only when UpdateAccelerationPrice is called, so that has
 * to follow progress.
 */
#include "meta/running/DashBalance.h"

#include <cmath>

#include "config/LevelConfig.h"
#include "config/prices/IBalanceConfig.h"
#include "core/stats/GameStats.h"
#include "engine/content/Services.h"
#include "meta/balance/CoreLevel.h"
#include "meta/bosses/BossFightConfig.h"
#include "meta/running/IdleRunningConfig.h"
#include "meta/running/IdleRunningProgress.h"
#include "park/levels/RunningLevel.h"

static const ServiceKind<DashBalance> dashBalanceKind;

static constexpr double DearerThanNothing = 2; // what a dash costs on top of its curve

const IdleRunningSingleLevelConfig& DashBalance::Run() const {
    return _needs->idleRunningConfig.GetLevelConfig(_needs->idleRunningProgress.CurrentLevel().Get());
}
int DashBalance::StageAmount() const { return Run()._stageAmount; }

int DashBalance::GetSubStageAmount(int allStage) const {
    // With 4 stages in a run, stages 0 to 3 get the tutorial amount and stage 4 the usual one.
    return allStage < Run()._stageAmount ? Run()._tutorialSubStageAmount : Run()._minSubStagesAmount;
}
int DashBalance::GetSubStageAmountByDash(int innerLevel, int coreLevel) const {
    return innerLevel == 0 && coreLevel == 0 ? Run()._tutorialSubStageAmount : Run()._minSubStagesAmount;
}

int DashBalance::GetLastAccelerationIndex() const {
    const int coreLevel = GetCoreLevel(_needs->prefsManager);
    int dashes = 0;
    for (int i = 0; i < IdleRunningBalance::DashLevelAmount; ++i)
        dashes += StageAmount() * GetSubStageAmountByDash(i, coreLevel);
    // Dashes count from zero: 100 planned ones end at index 99.
    return dashes - 1;
}

double DashBalance::GetAccelerationPrice(int dash) const {
    const std::vector<StationType>& stations = _needs->levelConfig._stationSequence;
    const double last = _needs->runningLevel.Balance()
                            .GetValueConfig(stations.back())
                            .PriceValueConfig()
                            .GetUpgradePrice(static_cast<int>(stations.size()) - 1,
                                             _needs->runningLevel.BuildingMaxLevel(), _needs->gameStats.LevelNumber());
    // Needs a last price above 2, or the logarithm has no finite value. With a last price of 1002
    // and last index 99, growth is ln(1000) / 99: dash 0 costs 1 + 2 = 3, dash 33 costs 10 + 2 =
    // 12, and dash 99 costs 1002.
    const double growth = std::log(last - DearerThanNothing) / GetLastAccelerationIndex();
    return std::nearbyint(std::exp(growth * dash) + DearerThanNothing);
}

double DashBalance::GetNextPrices(int amount) const {
    // The number of dashes made is also the index of the next one: after 5, three dashes cost the
    // prices 5, 6 and 7.
    const int next = _needs->idleRunningProgress.AccelerationAmount().Get();
    double sum = 0;
    for (int i = 0; i < amount; ++i) sum += GetAccelerationPrice(next + i);
    return sum;
}

double DashBalance::IncomeNow(DashIncomeType type) const {
    const IdleRunningProgress& progress = _needs->idleRunningProgress;
    return IdleRunningBalance::GetDashIncome(type, progress.InnerLevel().Get(), GetCoreLevel(_needs->prefsManager),
                                             _needs->bossFightConfig.PaysInvestCoins(progress.CurrentLevel().Get()));
}

double DashBalance::GetSubStageReward() const {
    const int subStages =
        GetSubStageAmountByDash(_needs->idleRunningProgress.InnerLevel().Get(), GetCoreLevel(_needs->prefsManager));
    // An income of 100 over 4 stages with 5 sub-stages each pays 100 / 20 = 5 for a dash.
    return IncomeNow(DashIncomeType::SubStage) / (StageAmount() * subStages);
}
double DashBalance::GetStageReward() const { return IncomeNow(DashIncomeType::Stage) / StageAmount(); }
