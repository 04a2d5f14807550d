#pragma once
#include <map>
#include <span>

#include "candyshop/quests/CandyShopQuest.h"
#include "engine/reactive/Reactive.h"
#include "engine/scene/Given.h"

class CandyShopDifficulty;
class CandyShopProgress;
class MCandyShopEvent;
class Templates;

// All quests of the candy event in their order, from assets/config/candyshop/Quests.json: those of a difficulty
// together.
class CandyShopQuestsConfig {
public:
    std::vector<std::unique_ptr<CandyShopQuestBase>> Normal, Hard;

    explicit CandyShopQuestsConfig(Templates& templates);
    void CheckSettings(const ContentCheck& check) const;
    std::vector<const CandyShopQuestBase*> Quests(Difficulty difficulty) const; // none before one is chosen
};
BOOST_DESCRIBE_STRUCT(CandyShopQuestsConfig, (), (Normal, Hard))

struct CandyShopQuestDataJson {
    std::string Id;
    float Progress = 0; // 0 or 1
    bool RewardGiven = false;
};
BOOST_DESCRIBE_STRUCT(CandyShopQuestDataJson, (), (Id, Progress, RewardGiven))

struct CandyShopResult { // what is left to tell of an event
    int Done = 0, All = 0;
    AchievementTier Badge = AchievementTier::None; // the best
};
BOOST_DESCRIBE_STRUCT(CandyShopResult, (), (Done, All, Badge))

// Which quests of this candy event are done, and which of them were paid.
class CandyShopQuests {
public:
    using Quest = CandyShopQuestBase;

    Signal<const Quest&> QuestCompleted; // saved already; its reward is to be paid

    void Construct(MCandyShopEvent& event, CandyShopProgress& progress);
    static constexpr auto Inject = &CandyShopQuests::Construct;

    const Reactive<bool>& IsLoaded() const { return _isLoaded; } // a difficulty is chosen, and its quests are known
    std::vector<const Quest*> CurrentQuests() const;             // in order; none before that
    std::vector<const Quest*> Unpaid() const;                    // done, but for some reason not paid yet
    const Quest* NextOpen() const;                               // none: all are done
    bool IsCompleted(const Quest& quest) const;
    bool WasRewardGiven(const Quest& quest) const;
    int CompletedAmount() const;
    CandyShopResult LastResult() const; // of the event that ended last

    void Complete(const Quest& quest);
    void SetQuestRewardGiven(const Quest& quest);

private:
    void LoadProgress();
    void ClearProgress();
    void KeepResult();
    void SaveQuests() const;
    const CandyShopQuestDataJson* Find(const Quest& quest) const;

    friend Container;
    struct Needs {
        PrefsManager& prefsManager;
        const CandyShopDifficulty& candyShopDifficulty;
        const CandyShopQuestsConfig& candyShopQuestsConfig;
    };
    Given<Needs> _needs;
    std::vector<CandyShopQuestDataJson> _questData; // as the quests
    Reactive<bool> _isLoaded;
    Subscriptions _lifetime;
};
