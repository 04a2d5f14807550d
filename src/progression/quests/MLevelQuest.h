#pragma once
#include <boost/describe.hpp>
#include <optional>
#include <vector>

#include "engine/scene/Component.h"
#include "progression/quests/MQuest.h"
#include "saves/cloud/ApprovedKeys.h"

class GameConfig;
class GameStats;
class LevelConfig;
class LevelQuestReward;
class MGame;
class MInventory;
class MRemoteConfig;
class ProgressEvents;
class Templates;
struct RewardEvents;

// The quests of the running park. They are there before the main screen is; without the remote switch
// "use_level_quests" there are none.
class MLevelQuest : public Component, public IMakesKeys {
public:
    static constexpr std::size_t ShownAtOnce = 3;

    bool _hasQuests = true; // false: not in this kind of park; the records of the others stay as they are

    const QuestList& CurrentQuests() const;  // in the order in which they are offered
    std::vector<Quest*> ShownQuests() const; // the first whose reward wasn't taken: up to three

    const Reactive<int>& GotRewardQuestAmount() const { return _gotRewardQuestAmount; } // rewards taken
    const Reactive<bool>& AllQuestCompleted() const { return _allQuestCompleted; }
    const Reactive<bool>& AreAllQuestsGot() const { return _areAllQuestsGot.Value(); } // each reward was taken

    // Gives the reward, its icons flying from there. False when the quest isn't done, or was paid already.
    bool Claim(Quest& quest, const Object* from = nullptr);
    void GetAllUnclaimedRewards(); // of all that are done: the player leaves the park
    void Report(const char* action, const Quest& quest) const;

    void Wake() override;
    void OnDestroy() override;
    void AddKeysTo(ApprovedKeys& keys) const override;

private:
    void Begin();
    const std::string& QuestsOf(const LevelConfig& park) const;
    void Count();
    void StartShownQuests();
    void CheckStartedQuests() const;
    void OnLevelUpped();

    friend Container;
    struct Needs {
        MGame& mGame;
        const MInventory& mInventory;
        LevelQuestReward& levelQuestReward;
        const LevelConfig& levelConfig;
        const GameConfig& gameConfig;
        const GameStats& gameStats;
        const MRemoteConfig& mRemoteConfig;
        PrefsManager& prefsManager;
        RewardEvents& rewardEvents;
        ProgressEvents& progressEvents;
        Templates& templates;
    };
    Given<Needs> _needs;
    std::optional<MQuest> _mQuest;
    Reactive<int> _questAmount, _gotRewardQuestAmount;
    Reactive<bool> _allQuestCompleted;
    Derived<bool> _areAllQuestsGot{[](int got, int all) { return got >= all; }, _gotRewardQuestAmount, _questAmount};
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(MLevelQuest, (), (_hasQuests))
