#pragma once
#include "config/stations/StationType.h"
#include "engine/reactive/Reactive.h"
#include "progression/quests/track/LevelQuestRewardProgress.h"

class MGame;
class Object;
class RunningLevel;
struct LevelStats;

enum class LevelQuestRewardState { Locked, Available, Completed }; // of a step
BOOST_DESCRIBE_ENUM(LevelQuestRewardState, Locked, Available, Completed)

// The reward track beside the quests, a free battle pass: a step opens once enough quests were paid. What is left of an
// earlier park's track is offered first, all of it open.
class LevelQuestReward {
public:
    Signal<> RewardGot; // of a step

    const Signal<>& CurrentDataUpdated() const { return _needs->levelQuestRewardProgress.CurrentDataUpdated; }

    std::size_t Steps() const { return Progress().CurrentConfig()._rewards.size(); }
    const Reward& RewardOf(std::size_t step) const { return *Progress().CurrentConfig()._rewards.at(step); }
    LevelQuestRewardState StateOf(std::size_t step) const;
    int ThresholdOf(std::size_t step) const { return ThresholdOf(step, Steps(), MaxQuestAmount()); }
    int MaxQuestAmount() const { return Progress().CurrentData().MaxQuestAmount; } // of the track's park
    bool IsCurrentRewards() const { return Progress().IsCurrentRewards(); }        // the running park's own track

    // How many of a park's quests must be paid for a step of its track.
    static int ThresholdOf(std::size_t step, std::size_t steps, int quests);

    // Gives its reward, the icons flying from there. False when it isn't open, or was taken.
    bool Claim(std::size_t step, const Object* from = nullptr);

    void OnAwake(int maxQuestsAmount, const Reactive<int>& gotRewardQuestAmount);

private:
    const LevelQuestRewardProgress& Progress() const { return _needs->levelQuestRewardProgress; }
    double GetMoneyReward() const;
    double FindMinMoney() const;
    double GetMoney(StationType stationType, bool excludeUnlock) const;

    friend Container;
    struct Needs {
        LevelQuestRewardProgress& levelQuestRewardProgress;
        const MGame& mGame;
        const LevelConfig& levelConfig;
        const LevelStats& levelStats;
        const RunningLevel& runningLevel;
        const GameStats& gameStats;
        PrefsManager& prefsManager;
        RewardEvents& rewardEvents;
    };
    Given<Needs> _needs;
    const Reactive<int>* _gotRewardQuestAmount = nullptr;
};
