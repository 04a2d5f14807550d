/*
 * Keeps the stage and the amount collected for each quest, and credits grabbed items to the quests
 * of that stage. A switch takes the stage at the current index from the normal or the super list
 * and copies its quest ids into _currentQuests, which UpdateQuests goes through. Progress is
 * loaded when the event becomes active, saved after an update or a step of the stage, and wiped
 * when the start date changes.
 */
#include "candyshop/machine/quests/CandyMachineQuests.h"

#include <algorithm>

#include "candyshop/event/MCandyShopEvent.h"
#include "engine/content/Services.h"
#include "saves/PrefKey.h"
#include "saves/PrefsManager.h"
#include "saves/Records.h"

namespace PrefKeys {
static const PrefKey<std::string> CandyMachineQuestsSave{"CandyMachineQuestsSave"};
static const PrefKey<int> CandyMachineCurrentStage{"CandyMachineCurrentStage"};
} // namespace PrefKeys

static const ServiceKind<CandyMachineQuests> candyMachineQuestsKind;

CandyMachineQuests::CandyMachineQuests(const CandyMachineQuestsConfig& config, PrefsManager& prefs)
    : _config(config), _prefs(prefs) {
    SwitchToDefault();
}

void CandyMachineQuests::Construct(MCandyShopEvent& event) {
    event.Follow([this](ChallengeEventState state) {
        if (state == ChallengeEventState::Active) LoadProgress();
    });
    _lifetime.Add(event.StartDateChanged.Subscribe([this] { ClearProgress(); }));
}

void CandyMachineQuests::LoadProgress() {
    _allQuestData.clear();
    LoadRecord(_prefs, PrefKeys::CandyMachineQuestsSave, _allQuestData);
    const int last = static_cast<int>(_config._stages.size()) - 1;
    // A saved index past the end is brought back: with 3 stages, 5 becomes 2. There must be at
    // least one stage, or the upper bound falls below the lower.
    _currentStageIndex = std::clamp(_prefs.GetInt(PrefKeys::CandyMachineCurrentStage), 0, last);
    SwitchToDefault();
}

void CandyMachineQuests::ClearProgress() {
    const PrefsManager::Batch together(_prefs);
    _prefs.DeleteKey(PrefKeys::CandyMachineQuestsSave);
    _prefs.DeleteKey(PrefKeys::CandyMachineCurrentStage);
    _allQuestData.clear();
    _currentStageIndex = 0;
}

void CandyMachineQuests::SaveProgress() const {
    const PrefsManager::Batch together(_prefs);
    SaveRecord(_prefs, PrefKeys::CandyMachineQuestsSave, _allQuestData);
    _prefs.SetInt(PrefKeys::CandyMachineCurrentStage, _currentStageIndex);
}

void CandyMachineQuests::SwitchToDefault() { SwitchTo(_config._stages); }
void CandyMachineQuests::SwitchToSuper() { SwitchTo(_config._superGameStages); }

void CandyMachineQuests::SwitchTo(const std::vector<CandyMachineQuestsConfig::Stage>& stages) {
    _currentQuests.clear();
    // The index is kept within _stages only, so the super list needs as many entries; at throws
    // where one is missing.
    for (const auto& sequence : stages.at(static_cast<std::size_t>(_currentStageIndex)).Sequences) {
        QuestSequenceData& its = _currentQuests.emplace_back();
        for (const Quest& quest : sequence.Quests) its.Quests.push_back(quest._id);
    }
}

void CandyMachineQuests::IncreaseCurrentStage() {
    _currentStageIndex = (_currentStageIndex + 1) % static_cast<int>(_config._stages.size());
    SaveProgress();
}

int CandyMachineQuests::GetQuestProgress(const std::string& id) const {
    const auto data = _allQuestData.find(id);
    // A saved amount above the target, say 12 of 10, counts as 10, so UpdateQuests finds nothing
    // missing rather than less than nothing.
    return data == _allQuestData.end() ? 0 : std::clamp(data->second.Amount, 0, QuestOf(id)._targetAmount);
}

std::vector<CandyMachineQuests::QuestSequenceData> CandyMachineQuests::UpdateQuests(
    const std::vector<CandyItemType>& items) {
    std::map<CandyItemType, int> left;
    for (const CandyItemType item : items) ++left[item];

    std::vector<QuestSequenceData> updated;
    for (const QuestSequenceData& sequence : _currentQuests) {
        QuestSequenceData& its = updated.emplace_back();
        for (const std::string& id : sequence.Quests) {
            const Quest& quest = QuestOf(id);
            const int collected = GetQuestProgress(id);
            // Quests are served in order from one common stock. Of 6 items, a quest at 3 of 5
            // takes 2, and a later one at 0 of 10 gets the other 4. A complete quest, or one whose
            // item has run out, comes to 0 and isn't listed.
            const int credited = std::min(quest._targetAmount - collected, left[quest._itemType]);
            if (credited <= 0) continue;
            left[quest._itemType] -= credited;
            _allQuestData[id] = {quest._itemType, collected + credited};
            its.Quests.push_back(id);
        }
    }
    SaveProgress();
    return updated;
}
