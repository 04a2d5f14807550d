#pragma once
#include <boost/describe.hpp>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/reactive/Signal.h"
#include "engine/scene/Container.h"
#include "rewards/Reward.h"

class GameConfig;
class GameStats;
class LevelConfig;
class PrefsManager;
class Templates;

// The track of a park: rewards for doing its quests, a step each.
struct LevelQuestRewardConfig {
    int _constantIndex = 0; // by which saves know it: unique, and never changed
    std::vector<std::unique_ptr<Reward>> _rewards;
};
BOOST_DESCRIBE_STRUCT(LevelQuestRewardConfig, (), (_constantIndex, _rewards))

struct LevelQuestRewardSingleData { // what was taken of the track of one park
    int OrderedLevelIndex = 0;      // number of the park
    int ConstantLevelIndex = 0;     // of its track
    int MaxQuestAmount = 0;         // quests of the park
    std::vector<bool> RewardSavedData;
};
BOOST_DESCRIBE_STRUCT(LevelQuestRewardSingleData, (),
                      (OrderedLevelIndex, ConstantLevelIndex, MaxQuestAmount, RewardSavedData))

struct LevelQuestRewardData {
    std::vector<LevelQuestRewardSingleData> SingleDatas; // the oldest park first
};
BOOST_DESCRIBE_STRUCT(LevelQuestRewardData, (), (SingleDatas))

// Keeps what was taken of each track. The oldest that has something left is shown, until all of it was taken.
class LevelQuestRewardProgress {
public:
    Signal<> CurrentDataUpdated; // another track is shown

    void OnAwake(int maxQuestsAmount); // once the park's quests are there
    void OnRewardGot(std::size_t index);

    const LevelQuestRewardSingleData& CurrentData() const { return _savedData.SingleDatas.front(); }
    const LevelQuestRewardConfig& CurrentConfig() const { return ConfigOf(CurrentData()); }
    bool IsCurrentRewards() const { // the running park's own, not one left over
        return CurrentData().OrderedLevelIndex == _orderedCurrentLevelIndex;
    }

private:
    LevelQuestRewardConfig TrackOf(const LevelConfig& park) const;
    const LevelQuestRewardConfig& ConfigOf(const LevelQuestRewardSingleData& park) const;
    void AddRunningPark(int maxQuestsAmount);
    bool DropFinished();
    void Save() const;

    friend Container;
    struct Needs {
        PrefsManager& prefsManager;
        const GameStats& gameStats;
        const GameConfig& gameConfig;
        const LevelConfig& levelConfig;
        Templates& templates;
    };
    Given<Needs> _needs;
    std::map<int, LevelQuestRewardConfig> _configs; // of all parks, by constant index
    int _orderedCurrentLevelIndex = 0;              // number of the park that runs, also while the player leaves it
    LevelQuestRewardData _savedData{{LevelQuestRewardSingleData{}}}; // nothing to take, until the quests are there
};
