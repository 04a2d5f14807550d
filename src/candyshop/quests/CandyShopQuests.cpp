/*
 * Keeps one record of progress and payment for each quest of the chosen difficulty, matched by id.
 * The state of the event drives it: becoming active loads the records, and StartingSoon or
 * Inactive drops them. Complete and SetQuestRewardGiven change a record and save the whole list at
 * once. When the event ends, a summary goes under a key of its own, so it outlives the records.
 */
#include "candyshop/quests/CandyShopQuests.h"

#include <algorithm>
#include <set>

#include "candyshop/difficulty/CandyShopDifficulty.h"
#include "candyshop/event/MCandyShopEvent.h"
#include "candyshop/progress/CandyShopProgress.h"
#include "engine/content/Services.h"
#include "engine/content/Templates.h"
#include "saves/ListWrapper.h"
#include "saves/PrefKey.h"
#include "saves/PrefsManager.h"
#include "saves/Records.h"

static const ServiceKind<CandyShopQuests> candyShopQuestsKind;
static const ServiceKind<CandyShopQuestsConfig> candyShopQuestsConfigKind;
static const DocumentKind candyShopQuestsDocument("config/candyshop/Quests",
                                                  [](ContentCheck& check, const std::string&) {
                                                      // Building the config is the check: it reads the
                                                      // document from the templates being checked.
                                                      const CandyShopQuestsConfig all(check.templates);
                                                  });

namespace PrefKeys {
static const PrefKey<std::string> CandyShopQuestsSave{"CandyShopQuestsSave"};
static const PrefKey<std::string> CandyShopLastResult{"CandyShopLastResult"};
} // namespace PrefKeys

CandyShopQuestsConfig::CandyShopQuestsConfig(Templates& templates) {
    templates.ReadInto(*this, "config/candyshop/Quests");
}

// Saved records are found by id, so two quests with the same one would share a record. Normal and
// Hard are checked apart, as only one of them is in play; an id may occur in both.
void CandyShopQuestsConfig::CheckSettings(const ContentCheck&) const {
    for (const auto* quests : {&Normal, &Hard}) {
        std::set<std::string> ids;
        for (const auto& quest : *quests)
            if (quest && !ids.insert(quest->_id).second)
                throw ContentError("/", "two quests have the id " + quest->_id);
    }
}

// The pointers belong to this config. Every difficulty but None and Hard gets the Normal list.
std::vector<const CandyShopQuestBase*> CandyShopQuestsConfig::Quests(Difficulty difficulty) const {
    std::vector<const CandyShopQuestBase*> all;
    if (difficulty == Difficulty::None) return all;
    for (const auto& quest : difficulty == Difficulty::Hard ? Hard : Normal) all.push_back(quest.get());
    return all;
}

void CandyShopQuests::Construct(MCandyShopEvent& event, CandyShopProgress& progress) {
    _lifetime.Add(progress.Ending.Subscribe([this] { KeepResult(); }));
    event.Follow([this](ChallengeEventState state) {
        if (state == ChallengeEventState::Active) LoadProgress();
        // In any other state the records stay, so that finished quests can still be paid.
        if (state == ChallengeEventState::StartingSoon || state == ChallengeEventState::Inactive) ClearProgress();
    });
}

std::vector<const CandyShopQuestBase*> CandyShopQuests::CurrentQuests() const {
    return _needs->candyShopQuestsConfig.Quests(_needs->candyShopDifficulty.CurrentDifficulty());
}

// Quests that are new since the last visit begin open, and old ones are forgotten.
void CandyShopQuests::LoadProgress() {
    // With no difficulty there are no quests to match; the records and _isLoaded stay as they
    // were.
    if (_needs->candyShopDifficulty.CurrentDifficulty() == Difficulty::None) return;
    ListWrapper<CandyShopQuestDataJson> saved;
    const bool isNew = _needs->prefsManager.GetString(PrefKeys::CandyShopQuestsSave).empty();
    if (!isNew) LoadRecord(_needs->prefsManager, PrefKeys::CandyShopQuestsSave, saved);
    _questData.clear();
    for (const Quest* quest : CurrentQuests()) {
        // Records follow the order of the config. If A and B were saved and the config now has B
        // and C, B keeps its record, C starts at 0 and A is dropped; the save itself changes only
        // with the next SaveQuests.
        const auto known = std::ranges::find(saved.List, quest->_id, &CandyShopQuestDataJson::Id);
        _questData.push_back(known == saved.List.end() ? CandyShopQuestDataJson{quest->_id} : *known);
    }
    if (isNew) SaveQuests();
    // Comes last, since whoever waits for it reads the records right away, as
    // CandyShopQuestTracker does with Unpaid.
    _isLoaded.Set(true);
}

void CandyShopQuests::KeepResult() {
    LoadProgress(); // it may have ended while nobody played
    CandyShopResult result{.Done = CompletedAmount(), .All = static_cast<int>(_questData.size())};
    // The highest tier among completed quests, paid or not, which relies on AchievementTier
    // listing better tiers later. With none completed it stays None.
    for (const Quest* quest : CurrentQuests())
        if (IsCompleted(*quest)) result.Badge = std::max(result.Badge, quest->_achievementReward);
    SaveRecord(_needs->prefsManager, PrefKeys::CandyShopLastResult, result);
}

CandyShopResult CandyShopQuests::LastResult() const {
    CandyShopResult result;
    LoadRecord(_needs->prefsManager, PrefKeys::CandyShopLastResult, result);
    return result;
}

void CandyShopQuests::ClearProgress() {
    _needs->prefsManager.SetString(PrefKeys::CandyShopQuestsSave, "");
    _questData.clear();
    _isLoaded.Set(false);
}

void CandyShopQuests::SaveQuests() const {
    SaveRecord(_needs->prefsManager, PrefKeys::CandyShopQuestsSave, ListWrapper{_questData});
}

// Points into _questData, so it holds only until the records are loaded or cleared again. Null for
// a quest without a record, which then counts as neither completed nor paid.
const CandyShopQuestDataJson* CandyShopQuests::Find(const Quest& quest) const {
    const auto found = std::ranges::find(_questData, quest._id, &CandyShopQuestDataJson::Id);
    return found == _questData.end() ? nullptr : &*found;
}

bool CandyShopQuests::IsCompleted(const Quest& quest) const {
    const auto* data = Find(quest);
    return data && data->Progress >= 1;
}
bool CandyShopQuests::WasRewardGiven(const Quest& quest) const {
    const auto* data = Find(quest);
    return data && data->RewardGiven;
}
int CandyShopQuests::CompletedAmount() const {
    return static_cast<int>(std::ranges::count_if(_questData, [](const auto& data) { return data.Progress >= 1; }));
}

std::vector<const CandyShopQuestBase*> CandyShopQuests::Unpaid() const {
    std::vector<const Quest*> unpaid = CurrentQuests();
    std::erase_if(unpaid, [this](const Quest* quest) { return !IsCompleted(*quest) || WasRewardGiven(*quest); });
    return unpaid;
}

// Also null while no difficulty is chosen, as there are no quests then.
const CandyShopQuestBase* CandyShopQuests::NextOpen() const {
    for (const Quest* quest : CurrentQuests())
        if (!IsCompleted(*quest)) return quest;
    return nullptr;
}

void CandyShopQuests::Complete(const Quest& quest) {
    const auto data = std::ranges::find(_questData, quest._id, &CandyShopQuestDataJson::Id);
    // A second call does nothing, so the signal isn't raised again from here.
    if (data == _questData.end() || data->Progress >= 1) return;
    data->Progress = 1;
    // Saved before the signal, so a listener can pay at once: Pay refuses a quest that isn't
    // completed.
    SaveQuests();
    QuestCompleted.Raise(quest);
}

void CandyShopQuests::SetQuestRewardGiven(const Quest& quest) {
    const auto data = std::ranges::find(_questData, quest._id, &CandyShopQuestDataJson::Id);
    if (data == _questData.end()) return;
    // Whether the quest is completed isn't checked here; that is up to the caller.
    data->RewardGiven = true;
    SaveQuests();
}
