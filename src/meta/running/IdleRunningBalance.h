#pragma once
#include "engine/reactive/Reactive.h"
#include "engine/scene/Given.h"

class BossFightConfig;
class Container;
class GameStats;
class IdleRunningConfig;
class IdleRunningProgress;
class LevelConfig;
class PrefsManager;
class RunningLevel;
struct IdleRunningSingleLevelConfig;

enum class DashIncomeType { SubStage = 0, Stage = 1, Offline = 2 };

// What the run through Wharf Street costs and pays. Words that all its numbers go by:
//   core level    parks that the player has left (MetaChecker::GetLevelNumber)
//   inner level   bosses beaten since; ten of them are planned for a park
//   runner level  bosses beaten in all
class IdleRunningBalance {
public:
    static constexpr int DashLevelAmount = 10; // planned inner levels of a core level

    // InvestCoins that players are meant to have spent and got up to a core level, and with it.
    static double GetExpensesSumByCoreLevel(int coreLevel);
    static double GetIncomeSumByCoreLevel(int coreLevel);
    static double GetExpensesSumByDashInnerIndex(int coreLevel, int innerLevel);
    static double GetIncomeByCoreLevel(int coreLevel);
    static double GetInnerDashIncome(int innerLevel, int coreLevel);
    static double GetInnerCoefficientWeighted(int innerLevel); // its share of a core level

    static double GetDashIncome(DashIncomeType type, int innerLevel, int runnerLevel, const BossFightConfig& bosses,
                                int coreLevel);
    static double GetBossReward(int innerLevel, int coreLevel);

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
