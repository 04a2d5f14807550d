#pragma once
#include <boost/describe.hpp>
#include <vector>

#include "engine/reactive/Reactive.h"
#include "engine/scene/Given.h"

class CloudBootstrapPart;
class Container;
class IdleRunningConfig;
class PrefsManager;

struct CoreLevelData { // how far somebody came in a park before he left it
    int CoreLevelIndex = 0, LastInnerLevelIndex = 0, Stage = 0, SubStage = 0;
};
BOOST_DESCRIBE_STRUCT(CoreLevelData, (), (CoreLevelIndex, LastInnerLevelIndex, Stage, SubStage))

struct IdleRunningSavedData {
    Reactive<int> Level;                 // bosses beaten in all
    Reactive<int> Stage, SubStage;       // of this run, from 0
    Reactive<int> AccelerationAmount;    // dashes made since the park began
    Reactive<bool> IsLevelCompleted;     // the boss waits
    Reactive<int> AllStage, AllSubStage; // passed in all runs
    Reactive<int> InnerLevel;            // bosses beaten since the park began
    std::vector<CoreLevelData> CoreLevelDataList;
};
BOOST_DESCRIBE_STRUCT(IdleRunningSavedData, (),
                      (Level, Stage, SubStage, AccelerationAmount, IsLevelCompleted, AllStage, AllSubStage, InnerLevel,
                       CoreLevelDataList))

// How far the runner has come. Each change is saved at once.
class IdleRunningProgress {
public:
    void Construct(CloudBootstrapPart& cloudBootstrapPart);
    static constexpr auto Inject = &IdleRunningProgress::Construct;

    const Reactive<int>& CurrentLevel() const { return _savedData.Level; }
    const Reactive<int>& Stage() const { return _savedData.Stage; }
    const Reactive<int>& SubStage() const { return _savedData.SubStage; }
    bool HasBegun() const { return Stage().Get() > 0 || SubStage().Get() > 0; } // this run
    const Reactive<int>& AllStage() const { return _savedData.AllStage; }
    const Reactive<int>& AllSubStage() const { return _savedData.AllSubStage; }
    const Reactive<bool>& IsLevelCompleted() const { return _savedData.IsLevelCompleted; }
    const Reactive<int>& InnerLevel() const { return _savedData.InnerLevel; }
    const Reactive<int>& AccelerationAmount() const { return _savedData.AccelerationAmount; }
    const Reactive<int>& RewardedDashLeft() const { return _rewardedDashes; } // free ones, kept for the next run

    void PassSubStage(int stages, int subStages);                  // of a run with so many; the last one completes it
    void IncreaseLevel() { BeginRun(_savedData.Level.Get() + 1); } // a boss is beaten
    void BeginRun(int level);                                      // after so many bosses
    void OnCoreLevelUpped();                                       // the player has moved into the next park
    void RefreshDataList();                                        // forgets the parks before
    void IncreaseRewardDashed(int amount);                         // below 0 when some are used

private:
    void LoadProgress();
    void SaveData();

    friend Container;
    struct Needs {
        const IdleRunningConfig& idleRunningConfig;
        PrefsManager& prefsManager;
    };
    Given<Needs> _needs;
    IdleRunningSavedData _savedData;
    Reactive<int> _rewardedDashes;
    Subscriptions _lifetime;
};
