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
static const PrefKey<int> OrderedAmount{"piggy_bank_ordered_amount"}; // gems in the one that was ordered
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

void PiggyBankProgress::ClearProgress() {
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
    if (_prefs.HasKey(IsOrdered)) _prefs.SetInt(OrderedAmount, collected);
    Show();
    return wanted == collected;
}

void PiggyBankProgress::OnPurchased() {
    _isPurchased = true;
    Save();
    Show();
}

void PiggyBankProgress::RememberOrder() {
    const PrefsManager::Batch together(_prefs);
    _prefs.SetInt(OrderedAmount, CurrentCollectedAmount.Get());
    _prefs.SetInt(IsOrdered, 1);
}

// A payment that was approved days later may find the next one, which stays.
int PiggyBankProgress::TakePaid() {
    const PrefsManager::Batch together(_prefs);
    const bool isThere = _timer.IsActive() && (_prefs.HasKey(IsOrdered) || !_prefs.HasKey(OrderedAmount));
    const int gems =
        isThere ? CurrentCollectedAmount.Get() : _prefs.GetInt(OrderedAmount, _prefs.GetInt(LastCollectedKey));
    _prefs.DeleteKey(OrderedAmount);
    _prefs.DeleteKey(IsOrdered);
    if (isThere) OnPurchased();
    return gems;
}

std::size_t PiggyBankProgress::CurrentStageAmount() const {
    return _timer.CurrentState().Get() == PiggyBankState::Premium ? 3 : 2;
}

int PiggyBankProgress::GetStageNumber(int collected) const {
    return static_cast<int>(std::ranges::count_if(Capacities(), [=](int stage) { return stage <= collected; }));
}
