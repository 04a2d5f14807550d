/*
 * Keeps the saved record of the candy event and follows the event's state. Active loads the record
 * or begins a new one; the other states, except Undefined, wipe it together with the levels of the
 * park. Entering and completing the park add their dates to the record, and the times and the
 * percentage for the leaderboard are worked out from these dates and the level saves.
 */
#include "candyshop/progress/CandyShopProgress.h"

#include <algorithm>

#include "candyshop/progress/CandyEventCounter.h"
#include "config/GameConfig.h"
#include "economy/boosters/MBoosters.h"
#include "economy/upgrades/LevelUpgradeSaveLoader.h"
#include "engine/content/Services.h"
#include "park/saving/LevelRecords.h"
#include "saves/PrefKey.h"
#include "saves/PrefsManager.h"
#include "saves/Records.h"
#include "saves/time/SavedTimes.h"

static const ServiceKind<CandyShopProgress> candyShopProgressKind;

namespace PrefKeys {
static const PrefKey<std::string> CandyShopMainProgress{"CandyShopMainProgress"};
}

void CandyShopProgress::OnStateChanged(ChallengeEventState state) {
    // Undefined touches nothing, since what is saved may belong to an event that still runs.
    // StartingSoon does clear.
    if (state == ChallengeEventState::Undefined) return;
    state == ChallengeEventState::Active ? LoadProgress() : ClearProgress();
}

void CandyShopProgress::LoadProgress() {
    const PrefsManager::Batch together(_needs->prefsManager);
    _savedData = {};
    // No record means a new event. It is saved at once, so that the next load finds the same start
    // date and doesn't count another event.
    if (!LoadRecord(_needs->prefsManager, PrefKeys::CandyShopMainProgress, _savedData)) {
        _savedData.EventStartDate = ParseForSaves(_needs->clock, _needs->clock.Now());
        SaveData();
    }
    _eventCompletedReactive.Set(_savedData.HasCompletedYet);
    CandyEventCounter{_needs->prefsManager}.UpdateEventCounter(EventStartDate());
}

void CandyShopProgress::ClearProgress() {
    PrefsManager& prefs = _needs->prefsManager;
    const PrefsManager::Batch together(prefs);
    // Loading first fills _savedData even if the event ended while the game was closed. Ending
    // comes before the deletions, because its listeners still need the record and the levels. With
    // no record it stays silent, so clearing again doesn't end the event twice.
    if (LoadRecord(prefs, PrefKeys::CandyShopMainProgress, _savedData)) Ending.Raise();
    prefs.DeleteKey(PrefKeys::CandyShopMainProgress);
    ClearLevelSaves(prefs, AdditionalLevelKeyType::Event);
    prefs.DeleteKey(LevelUpgradeSaveLoader::GetKey(AdditionalLevelKeyType::Event));
    _needs->mBoosters.ResetTries();
}

void CandyShopProgress::SaveData() const {
    SaveRecord(_needs->prefsManager, PrefKeys::CandyShopMainProgress, _savedData);
}

void CandyShopProgress::SaveEnterOnEvent() {
    _savedData.HasStarted = true;
    _savedData.PassingStartDate = ParseForSaves(_needs->clock, _needs->clock.Now());
    SaveData();
}

void CandyShopProgress::SaveEventCompletion() {
    _savedData.HasCompletedYet = true;
    _savedData.AllQuestCompletionDate = ParseForSaves(_needs->clock, _needs->clock.Now());
    // Saved before anyone is told, so listeners find the completion already in the record.
    SaveData();
    _eventCompletedReactive.Set(true);
    JustCompleted.Raise();
}

static double SecondsBetween(const Clock& clock, const std::string& from, Instant to) {
    return std::chrono::duration<double>(to - ParseToTime(clock, from)).count();
}

double CandyShopProgress::GetPassingTime() const {
    // 0 stands for a park that isn't complete, not for the time spent so far.
    if (!_savedData.HasCompletedYet) return 0;
    return SecondsBetween(_needs->clock, _savedData.PassingStartDate,
                          ParseToTime(_needs->clock, _savedData.AllQuestCompletionDate));
}
double CandyShopProgress::GetElapsedTime() const {
    return SecondsBetween(_needs->clock, EventStartDate(), _needs->clock.Now());
}

// The park saves each level at once: whether it is running or not, the record knows.
float CandyShopProgress::GetPassingPercent() const {
    const auto& sequence = _needs->gameConfig._eventConfig._stationSequence;
    // An empty sequence would mean a division by zero below, and without level saves there is
    // nothing to load.
    if (sequence.empty() || !HasLevelSaves(_needs->prefsManager, AdditionalLevelKeyType::Event)) return 0;
    const auto saved = LoadExistingExternally(_needs->prefsManager, AdditionalLevelKeyType::Event);
    double levels = 0;
    for (const StationType type : sequence) levels += saved.UpgradedStationStats.at(type)->UpgradedLevelNumber.Get();
    // The average level as a share of MaxLevel. Four stations at 1000, 500, 0 and 0 give 1500 / 4
    // / 1000 = 0.375, so the result is 37.5.
    const double share = levels / static_cast<double>(sequence.size()) / MaxLevel;
    return static_cast<float>(std::clamp(share, 0., 1.)) * 100;
}
