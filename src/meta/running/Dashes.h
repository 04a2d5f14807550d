#pragma once
#include "engine/scene/Given.h"

class Container;
class DashAnalytics;
class DashBalance;
class IdleCurrencyController;
class IdleRunningProgress;
class LevelStatsLoadSaver;
class PrefsManager;
class RewardedDashAttemptController;
struct LevelStats;

// Takes the runner on, for money of the park or free. What a dash costs, how far it brings him and what that pays are
// one write.
class Dashes {
public:
    void Begin();        // the player comes to the road: dashes that were kept run now
    bool Buy();          // false, and nothing happens: it is too dear, or the boss waits
    int GetLeft() const; // to the end of this run

    static constexpr int AmountForAd = 3;
    void OnRewardSeen(); // those that this run doesn't need are kept for the next

private:
    void Run();
    int SubStages() const;

    friend Container;
    struct Needs {
        IdleRunningProgress& idleRunningProgress;
        DashBalance& dashBalance;
        IdleCurrencyController& idleCurrencyController;
        RewardedDashAttemptController& rewardedDashAttemptController;
        DashAnalytics& dashAnalytics;
        LevelStats& levelStats;
        LevelStatsLoadSaver& levelStatsLoadSaver;
        PrefsManager& prefsManager;
    };
    Given<Needs> _needs;
};
