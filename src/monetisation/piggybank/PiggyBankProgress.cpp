#include "monetisation/piggybank/PiggyBankProgress.h"

#include <algorithm>
#include <boost/describe/enum_to_string.hpp>

#include "analytics/MAnalytics.h"
#include "monetisation/piggybank/PiggyBankTimer.h"
#include "saves/PrefKey.h"
#include "saves/PrefsManager.h"
#include "saves/Records.h"

static const PrefKey<std::string> ProgressKey{"piggy_bank_progress"};
static const PrefKey<int> LastCollectedKey{"piggy_bank_last_collected_amount"};
static const PrefKey<std::string> EndedKey{"piggy_bank_ended"}; // gems in each that was there earlier, by Which()
// Older games kept one order, without a name:
static const PrefKey<int> OrderedAmount{"piggy_bank_ordered_amount"}; // gems in what was ordered
static const PrefKey<int> IsOrdered{"piggy_bank_is_ordered"};         // 1: it is the one that is there

namespace {
struct PiggyBankProgressSerializableData {
    Reactive<int> CollectedCurrencyAmount;
    Reactive<bool> IsPurchased;
};
BOOST_DESCRIBE_STRUCT(PiggyBankProgressSerializableData, (), (CollectedCurrencyAmount, IsPurchased))
} // namespace

void PiggyBankProgress::OnAwake() {
    _lifetimeDisposables.Add(_timer.CurrentState().Subscribe([this](PiggyBankState) {
        if (_timer.IsActive())
            LoadProgress();
        else
            ClearProgress();
    }));
}

void PiggyBankProgress::LoadProgress() {
    PiggyBankProgressSerializableData saved;
    LoadRecord(_prefs, ProgressKey, saved);
    _hasRecord = true;
    _isPurchased = saved.IsPurchased.Get();
    CurrentCollectedAmount.Set(std::clamp(saved.CollectedCurrencyAmount.Get(), 0, CurrentCapacity()));
    if (!_prefs.HasKey(ProgressKey)) Save();
    Show();
}

void PiggyBankProgress::Save() const {
    PiggyBankProgressSerializableData saved;
    saved.CollectedCurrencyAmount.Set(CurrentCollectedAmount.Get());
    saved.IsPurchased.Set(_isPurchased);
    SaveRecord(_prefs, ProgressKey, saved);
}

std::map<std::string, int> PiggyBankProgress::Ended() const {
    std::map<std::string, int> ended;
    if (!LoadRecord(_prefs, EndedKey, ended) && _prefs.HasKey(OrderedAmount) && !_prefs.HasKey(IsOrdered))
        ended[""] = _prefs.GetInt(OrderedAmount);
    return ended;
}

std::string PiggyBankProgress::Which() const { return _prefs.HasKey(IsOrdered) ? "" : std::to_string(Ended().size()); }

void PiggyBankProgress::ClearProgress() {
    const PrefsManager::Batch together(_prefs);
    if (_prefs.HasKey(ProgressKey)) {
        auto ended = Ended();
        ended[Which()] = _prefs.GetInt(LastCollectedKey);
        SaveRecord(_prefs, EndedKey, ended);
    }
    _prefs.DeleteKey(ProgressKey);
    _prefs.DeleteKey(IsOrdered);
    _hasRecord = _isPurchased = false;
    CurrentCollectedAmount.Set(0);
    Show();
}

void PiggyBankProgress::Show() {
    const bool isThere = _hasRecord && _timer.IsActive() && !_isPurchased;
    CanPurchase.Set(isThere && CurrentCollectedAmount.Get() >= Capacities().front());
    IsFull.Set(isThere && CurrentCollectedAmount.Get() >= CurrentCapacity());
    _isAvailable.Set(isThere);
}

bool PiggyBankProgress::AddCurrencyToSaved(int amount) {
    const PrefsManager::Batch together(_prefs);
    const int wanted = CurrentCollectedAmount.Get() + amount;
    const int collected = std::min(wanted, CurrentCapacity());
    CurrentCollectedAmount.Set(collected);
    Save();
    _mAnalytics.OnPiggyBankProgress(boost::describe::enum_to_string(_timer.CurrentState().Get(), ""),
                                    GetStageNumber(collected), collected);
    _prefs.SetInt(LastCollectedKey, collected);
    Show();
    return wanted == collected;
}

void PiggyBankProgress::OnPurchased() {
    _isPurchased = true;
    Save();
    Show();
}

// A payment that was approved days later may find the next one, which stays.
int PiggyBankProgress::TakePaid(const std::string& which) {
    const auto ended = Ended();
    if (const auto found = ended.find(which); found != ended.end()) return found->second;
    if (!_timer.IsActive()) return _prefs.GetInt(LastCollectedKey);
    OnPurchased();
    return CurrentCollectedAmount.Get();
}

std::size_t PiggyBankProgress::CurrentStageAmount() const {
    return _timer.CurrentState().Get() == PiggyBankState::Premium ? 3 : 2;
}

int PiggyBankProgress::GetStageNumber(int collected) const {
    return static_cast<int>(std::ranges::count_if(Capacities(), [=](int stage) { return stage <= collected; }));
}
