#pragma once
#include "engine/reactive/Reactive.h"
#include "engine/scene/Given.h"
#include "meta/balance/IdleRunningBalance.h"

class BossFightConfig;
class Container;
class GameStats;
class IdleRunningConfig;
class IdleRunningProgress;
class LevelConfig;
class PrefsManager;
class RunningLevel;
struct IdleRunningSingleLevelConfig;

// What dashes cost and pay in this park.
class DashBalance {
public:
    // In money of the park, by the dashes made since it began: the last planned one costs as much as the last upgrade
    // of the park's last station.
    const Reactive<double>& AccelerationPrice() const { return _accelerationPrice; } // of the next dash
    void UpdateAccelerationPrice() { _accelerationPrice.Set(GetNextPrices(1)); }
    double GetAccelerationPrice(int dash) const;
    double GetNextPrices(int amount) const; // of so many dashes together

    int StageAmount() const;
    int GetSubStageAmount(int allStage) const; // of a stage, counted from the very first one
    double GetSubStageReward() const;          // InvestCoins for the dash that comes now
    double GetStageReward() const;             // and more, when it ends a stage

private:
    const IdleRunningSingleLevelConfig& Run() const;
    int GetSubStageAmountByDash(int innerLevel, int coreLevel) const;
    int GetLastAccelerationIndex() const;
    double IncomeNow(DashIncomeType type) const;

    friend Container;
    struct Needs {
        const IdleRunningConfig& idleRunningConfig;
        const IdleRunningProgress& idleRunningProgress;
        const BossFightConfig& bossFightConfig;
        const RunningLevel& runningLevel;
        const LevelConfig& levelConfig;
        const GameStats& gameStats;
        const PrefsManager& prefsManager;
    };
    Given<Needs> _needs;
    Reactive<double> _accelerationPrice;
};
