/*
 * Picks the running park's quest list, hands it to an MQuest that loads, starts and saves it, and
 * recounts what is done and paid whenever a quest completes or its reward is taken. Only a few
 * unpaid quests are shown at a time; paying one lets the next move up, and a quest that waits to
 * be seen starts then. Levelling up drops the saved marker and stops everything. Without Begin no
 * MQuest exists, and the readers see an empty list.
 */
#include "progression/quests/MLevelQuest.h"

#include <algorithm>
#include <ranges>

#include "analytics/events/ProgressEvents.h"
#include "config/GameConfig.h"
#include "config/remote/MRemoteConfig.h"
#include "config/remote/RemoteKeys.h"
#include "core/script/Answers.h"
#include "core/stats/GameStats.h"
#include "engine/content/Services.h"
#include "engine/scene/Scene.h"
#include "outfits/inventory/MInventory.h"
#include "park/levels/MGame.h"
#include "progression/quests/track/LevelQuestReward.h"
#include "saves/PrefKey.h"
#include "saves/PrefsManager.h"

static const ServiceKind<MLevelQuest> mLevelQuestKind;

namespace PrefKeys {
static const PrefKey<int> LevelQuests{"Level_Quests_Key_"}; // of whichever park runs
}

// "UnlockSpecificBuilding 0/1, AddEmployeeQuest 3/3"
static std::string Describe(const MLevelQuest& quests) {
    std::string all;
    for (const Quest* quest : quests.ShownQuests())
        all += fmt::format("{}{} {}/{}", all.empty() ? "" : ", ", quest->Name(), quest->Progress().GainedAmount,
                           quest->Progress().RequiredAmount);
    return all;
}
static const AnswerOf<MLevelQuest> questAnswer("quest", &Describe);
static const AnswerOf<MLevelQuest> questsPaidAnswer("questsPaid", [](const MLevelQuest& quests) {
    return quests.GotRewardQuestAmount().Get();
});

void MLevelQuest::Wake() {
    // When Begin is skipped, Count still runs on an empty list: 0 quests, 0 paid, and both "all"
    // flags come out true.
    if (_hasQuests && _needs->mRemoteConfig.GetBooleanValue(RemoteKeys::UseLevelQuests)) Begin();
    Count();
}

void MLevelQuest::Begin() {
    QuestList quests;
    if (const std::string& list = QuestsOf(_needs->levelConfig); !list.empty())
        _needs->templates.ReadInto(quests, list);
    // Enable already starts quests and may finish some before the handlers below exist; the Count
    // at the end of Wake takes those in.
    _mQuest.emplace(In().container, PrefKeys::LevelQuests, std::move(quests), "config/QuestDescriptions");
    _mQuest->Enable();
    for (const auto& quest : CurrentQuests()) {
        _lifetime.Add(quest->Completed.Subscribe([this](const Quest* done) {
            Count();
            Report("Completed", *done);
        }));
        _lifetime.Add(quest->RewardGot.Subscribe([this](Quest*) { Count(); }));
        // What happened before a waiting quest is seen doesn't count, so it is neither caught up
        // nor credited here. For the others the handlers above are in place first, so a completion
        // by either call is counted and reported.
        if (quest->StartsWhenVisible()) continue;
        quest->CatchUp();
        quest->CheckForImpossibility();
    }
    _lifetime.Add(_needs->mGame.LevelUpped.SubscribeOnce([this] { OnLevelUpped(); }));
    _lifetime.Add(_needs->mInventory.Salvaged.Subscribe([this](int) { CheckStartedQuests(); }));
    // The size is taken after MQuest has dropped the quests that don't fit this park, so it can be
    // smaller than the document's list.
    _needs->levelQuestReward.OnAwake(static_cast<int>(CurrentQuests().size()), _gotRewardQuestAmount);
    StartShownQuests();
}

// The first park can begin with a list of its own.
const std::string& MLevelQuest::QuestsOf(const LevelConfig& park) const {
    const bool isFirst = _needs->gameStats.LevelNumber() <= 0 && !park._ftueLevelNewQuestConfig.empty() &&
                         _needs->mRemoteConfig.GetBooleanValue(RemoteKeys::UseFtueNewQuests);
    return isFirst ? park._ftueLevelNewQuestConfig : park._levelQuestConfig;
}

void MLevelQuest::OnDestroy() {
    // Runs on level-up too, and so possibly twice. The MQuest itself is kept, so the list can
    // still be read afterwards.
    _lifetime.Clear();
    if (_mQuest) _mQuest->Disable();
}

const QuestList& MLevelQuest::CurrentQuests() const {
    // The result is a reference, so the empty list has to outlive the call.
    static const QuestList none;
    return _mQuest ? _mQuest->CurrentQuests() : none;
}

std::vector<Quest*> MLevelQuest::ShownQuests() const {
    std::vector<Quest*> shown;
    // A quest that is done but unpaid keeps its slot. Of A to E with only A paid, B, C and D are
    // shown; E follows once one of them is paid.
    for (const auto& quest : CurrentQuests())
        if (!quest->WasRewardGot() && shown.size() < ShownAtOnce) shown.push_back(quest.get());
    return shown;
}

void MLevelQuest::Count() {
    const QuestList& quests = CurrentQuests();
    // The size goes first: with 2 of 5 paid, the derived flag then compares 2 with 5 and not with
    // the initial 0.
    _questAmount.Set(static_cast<int>(quests.size()));
    _gotRewardQuestAmount.Set(
        static_cast<int>(std::ranges::count_if(quests, [](const auto& quest) { return quest->WasRewardGot(); })));
    _allQuestCompleted.Set(std::ranges::all_of(quests, [](const auto& quest) { return quest->IsCompleted(); }));
}

void MLevelQuest::StartShownQuests() {
    for (Quest* quest : ShownQuests()) {
        // Does nothing for quests that don't wait or already run, so this can be called after
        // every claim.
        _mQuest->StartDelayedQuest(*quest);
        quest->CheckForImpossibility(); // what it asks for may have gone meanwhile
    }
}

// Pieces were used up that a set may have needed.
void MLevelQuest::CheckStartedQuests() const {
    // Those still waiting are left out; they are checked when they start.
    for (const auto& quest : CurrentQuests())
        if (quest->IsStarted()) quest->CheckForImpossibility();
}

void MLevelQuest::Report(const char* action, const Quest& quest) const {
    // Found by address, so the quest has to be one of this list and not a copy. Places are
    // reported from 1: the first quest gives 0 + 1.
    const auto place = std::ranges::find(CurrentQuests(), &quest, [](const auto& it) { return it.get(); });
    _needs->progressEvents.OnLevelQuestInteraction(action, quest.AnalyticsName(),
                                                   static_cast<int>(place - CurrentQuests().begin()) + 1);
}

// In one write: killed at any moment, the player has the reward or can still take it.
bool MLevelQuest::Claim(Quest& quest, const Object* from) {
    if (!quest.IsCompleted() || quest.WasRewardGot()) return false;
    const PrefsManager::Batch together(_needs->prefsManager);
    const Reward& reward = quest.Reward();
    reward.Give(_needs->rewardEvents, from, {.sourceType = reward.Source() + "_" + quest.AnalyticsName()});
    // Marks the quest as paid, which saves its record and recounts. It has to come before
    // StartShownQuests, or the paid quest would still hold its slot and the next one wouldn't
    // start.
    quest.GetReward();
    StartShownQuests();
    return true;
}

void MLevelQuest::GetAllUnclaimedRewards() {
    // Unfinished quests are refused by Claim. A claim can start a later quest that is completed at
    // once by what can't be gained any more; the loop then reaches and pays that one too.
    for (const auto& quest : CurrentQuests()) Claim(*quest);
}

// The next park's quests begin anew.
void MLevelQuest::OnLevelUpped() {
    _mQuest->ClearSaves();
    OnDestroy();
}

void MLevelQuest::AddKeysTo(ApprovedKeys& keys) const {
    // Goes through every park's documents, not just the running one's. These quests are only read,
    // never constructed, so PassedKey must work without anything injected.
    for (const LevelConfig& park : _needs->gameConfig.LevelConfigs)
        for (const std::string& document : {park._levelQuestConfig, park._ftueLevelNewQuestConfig}) {
            QuestList quests;
            if (!document.empty()) _needs->templates.ReadInto(quests, document);
            for (const auto& quest : quests) {
                keys.StringKeys.push_back(quest->_prefsKey);
                if (std::string key = quest->PassedKey(); !key.empty()) keys.IntKeys.push_back(std::move(key));
            }
        }
}
