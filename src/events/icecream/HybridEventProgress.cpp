/*
 * Keeps the player's ice cream during an event: what is saved, what is served, the level which
 * that reaches and the last step taken. Becoming active loads the record, and serving or claiming
 * writes it again. A second key holds ice cream meant for the next event; while an event is
 * active, the saved amount in memory includes it, and Save splits the two. The amount and level
 * for the screen are separate values, which may trail behind the real ones until SyncUI.
 */
#include "events/icecream/HybridEventProgress.h"

#include <algorithm>

#include "events/icecream/HybridEventConfig.h"
#include "saves/PrefKey.h"
#include "saves/PrefsManager.h"
#include "saves/Records.h"

static const PrefKey<std::string> ProgressKey{"Ice_cream_progress"};
static const PrefKey<int> WaitingIceCream{"ice_cream_waiting_amount"};

void HybridEventProgress::OnStateChanged(ChallengeEventState state) {
    const PrefsManager::Batch together(_prefs);
    if (state == ChallengeEventState::Active) {
        Load();
        // Set after loading, so that whoever hears of it finds the event's values in place.
        return _isActive.Set(true);
    }
    _isActive.Set(false);
    // An undefined state leaves the record alone, so that it can still be loaded or paid out
    // later.
    if (state != ChallengeEventState::Undefined) Clear();
}

std::optional<HybridEventProgress::Track> HybridEventProgress::SavedTrack() const {
    HybridEventSavedData saved;
    if (!LoadRecord(_prefs, ProgressKey, saved)) return {};
    const int reached = _config.GetEventLevel(saved.ConvertedAmount.Get());
    // A last index of 5 with only 3 steps reached counts as 3 taken.
    return Track{std::clamp(saved.LastCompletedStepIndex.Get() + 1, 0, reached), reached};
}

void HybridEventProgress::Load() {
    HybridEventSavedData saved;
    LoadRecord(_prefs, ProgressKey, saved);
    const int converted = std::clamp(saved.ConvertedAmount.Get(), 0, _config.Capacity());
    // A record of 4 and 3 waiting become 7 saved. The key has to go before Save, which would
    // otherwise hold those 3 back from the record again.
    Take(std::clamp(saved.LastCompletedStepIndex.Get(), -1, _config.GetEventLevel(converted) - 1),
         std::max(saved.SavedAmount.Get(), 0) + _prefs.GetInt(WaitingIceCream), converted);
    _prefs.DeleteKey(WaitingIceCream);
    Save();
}

void HybridEventProgress::Clear() {
    _prefs.DeleteKey(ProgressKey);
    Take(-1, 0, 0);
}

void HybridEventProgress::Take(int lastCompleted, int saved, int converted) {
    _savedData.ConvertedAmount.Set(converted);
    _eventLevel.Set(_config.GetEventLevel(converted));
    _savedData.LastCompletedStepIndex.Set(lastCompleted);
    _savedData.SavedAmount.Set(saved);
    SyncUI();
}

// What is kept for the next event stands beside the record, which goes with this one. It is used last.
void HybridEventProgress::Save() const {
    const PrefsManager::Batch together(_prefs);
    // The waiting part can't exceed what is left: of 7 saved with 3 waiting, serving 5 leaves 2,
    // so 2 wait on and the record gets 0.
    const int forNext = std::min(_prefs.GetInt(WaitingIceCream), SavedAmount().Get());
    if (_prefs.HasKey(WaitingIceCream)) _prefs.SetInt(WaitingIceCream, forNext);
    SaveRecord(_prefs, ProgressKey,
               HybridEventSavedData{.LastCompletedStepIndex{LastCompletedStepIndex().Get()},
                                    .SavedAmount{SavedAmount().Get() - forNext},
                                    .ConvertedAmount{ConvertedAmount().Get()}});
}

void HybridEventProgress::KeepForNext(int amount) {
    const PrefsManager::Batch together(_prefs);
    _prefs.SetInt(WaitingIceCream, _prefs.GetInt(WaitingIceCream) + amount);
    // Needs no Save: the saved total and the waiting part grow alike, so the share that belongs in
    // the record stays the same.
    if (_isActive.Get()) _savedData.SavedAmount.Set(SavedAmount().Get() + amount);
}

void HybridEventProgress::IncreaseSavedAmount(int amount) {
    if (!_isActive.Get()) return KeepForNext(amount);
    _savedData.SavedAmount.Set(SavedAmount().Get() + amount);
    Save();
}

bool HybridEventProgress::ConvertSavedAmount(int amount) {
    const int moved = std::min(SavedAmount().Get(), amount);
    if (!_isActive.Get() || moved <= 0 || ConvertedAmount().Get() >= _config.Capacity()) return false;
    const PrefsManager::Batch together(_prefs);
    _savedData.SavedAmount.Set(SavedAmount().Get() - moved);
    _savedData.ConvertedAmount.Set(std::min(ConvertedAmount().Get() + moved, _config.Capacity()));
    Save();
    // The level changes after both amounts, so its listeners see them settled.
    _eventLevel.Set(_config.GetEventLevel(ConvertedAmount().Get()));
    return true;
}

bool HybridEventProgress::CanClaim(int step) const {
    return _isActive.Get() && step == LastCompletedStepIndex().Get() + 1 && step < _eventLevel.Get();
}

void HybridEventProgress::IncreaseLastCompletedIndex() {
    _savedData.LastCompletedStepIndex.Set(LastCompletedStepIndex().Get() + 1);
    Save();
}

void HybridEventProgress::ShowConverted(int amount) {
    _eventLevelUI.Set(_config.GetEventLevel(amount)); // first: who hears of the amount asks for it
    _convertedAmountUI.Set(amount);
}

void HybridEventProgress::IncreaseUIData(int value) {
    // Capped at what is really served, so that landing icons can't count past it.
    ShowConverted(std::min(_convertedAmountUI.Get() + value, ConvertedAmount().Get()));
}

HybridEventStepRecordState HybridEventProgress::GetStepState(int step) const {
    using enum HybridEventStepRecordState;
    const int next = LastCompletedStepIndex().Get() + 1;
    // Goes by the level on screen, so a step stays locked until the count has got there. With 3
    // shown and index 0 completed, step 1 is current, 2 available and 3 locked.
    if (_eventLevelUI.Get() <= step) return Locked;
    return step < next ? Completed : step == next ? Current : Available;
}
