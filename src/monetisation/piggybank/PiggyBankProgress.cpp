#include "monetisation/piggybank/PiggyBankProgress.h"

#include <algorithm>
#include <boost/describe/enum_to_string.hpp>

#include "analytics/events/LiveEvents.h"
#include "monetisation/piggybank/PiggyBankTimer.h"
#include "saves/PrefKey.h"
#include "saves/PrefsManager.h"
#include "saves/Records.h"
#include "saves/UniqueId.h"

static const PrefKey<std::string> ProgressKey{"piggy_bank_progress"};
static const PrefKey<int> LastCollectedKey{"piggy_bank_last_collected_amount"};
// Older games numbered them, and kept what had been in each:
static const PrefKey<std::string> EndedKey{"piggy_bank_ended"}; // gems by number
// Still older ones kept one order, without a number:
static const PrefKey<int> OrderedAmount{"piggy_bank_ordered_amount"}; // gems in what was ordered
static const PrefKey<int> IsOrdered{"piggy_bank_is_ordered"};         // 1: it is the one that is there

namespace {
struct PiggyBankProgressSerializableData {
    Reactive<int> CollectedCurrencyAmount;
    Reactive<bool> IsPurchased;
    std::string Id;
};
BOOST_DESCRIBE_STRUCT(PiggyBankProgressSerializableData, (), (CollectedCurrencyAmount, IsPurchased, Id))
} // namespace

struct OrderedPiggyBank {
    std::string Bank; // its id; none: it is gone
    int Gems = 0;     // that come at least
};
BOOST_DESCRIBE_STRUCT(OrderedPiggyBank, (), (Bank, Gems))

// In older games it had no id.
void PiggyBankProgress::Identify() {
    PiggyBankProgressSerializableData saved;
    if (!LoadRecord(_prefs, ProgressKey, saved)) return;
    if (saved.Id.empty()) {
        saved.Id = NewUniqueId();
        SaveRecord(_prefs, ProgressKey, saved);
    }
    _id = saved.Id;
    CurrentCollectedAmount.Set(saved.CollectedCurrencyAmount.Get());
}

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
    if (_id.empty()) {
        _id = NewUniqueId();
        Save();
    }
    Show();
}

void PiggyBankProgress::Save() const {
    PiggyBankProgressSerializableData saved;
    saved.CollectedCurrencyAmount.Set(CurrentCollectedAmount.Get());
    saved.IsPurchased.Set(_isPurchased);
    saved.Id = _id;
    SaveRecord(_prefs, ProgressKey, saved);
}

void PiggyBankProgress::ClearProgress() {
    const PrefsManager::Batch together(_prefs);
    if (_prefs.HasKey(IsOrdered)) _prefs.SetInt(OrderedAmount, _prefs.GetInt(LastCollectedKey));
    _prefs.DeleteKey(ProgressKey);
    _prefs.DeleteKey(IsOrdered);
    _hasRecord = _isPurchased = false;
    _id.clear();
    CurrentCollectedAmount.Set(0);
    Show();
}

void PiggyBankProgress::Show() {
    const bool isThere = _hasRecord && _timer.IsActive() && !_isPurchased;
    CanPurchase.Set(isThere && CurrentCollectedAmount.Get() >= Capacities().front());
    IsFull.Set(isThere && CurrentCollectedAmount.Get() >= CurrentCapacity());
    _isAvailable.Set(isThere);
}

void PiggyBankProgress::AddCurrencyToSaved(int amount) {
    const PrefsManager::Batch together(_prefs);
    const int collected = std::min(CurrentCollectedAmount.Get() + amount, CurrentCapacity());
    CurrentCollectedAmount.Set(collected);
    Save();
    _liveEvents.OnPiggyBankProgress(boost::describe::enum_to_string(_timer.CurrentState().Get(), ""),
                                    GetStageNumber(collected), collected);
    _prefs.SetInt(LastCollectedKey, collected);
    Show();
}

void PiggyBankProgress::OnPurchased() {
    _isPurchased = true;
    Save();
    Show();
}

std::string PiggyBankProgress::Which() const {
    return WriteRecord(OrderedPiggyBank{_id, CurrentCollectedAmount.Get()});
}

bool PiggyBankProgress::IsThere(const OrderedPiggyBank& order) const { return !_id.empty() && order.Bank == _id; }

OrderedPiggyBank PiggyBankProgress::OrderOf(const std::string& which) const {
    if (!which.starts_with('{')) return OrderOfOlderGame(which);
    OrderedPiggyBank order;
    ReadRecord("the order of a piggy bank", which, order);
    if (IsThere(order)) order.Gems = std::max(order.Gems, CurrentCollectedAmount.Get());
    return order;
}

OrderedPiggyBank PiggyBankProgress::OrderOfOlderGame(const std::string& number) const {
    std::map<std::string, int> ended;
    if (!LoadRecord(_prefs, EndedKey, ended) && _prefs.HasKey(OrderedAmount) && !_prefs.HasKey(IsOrdered))
        ended[""] = _prefs.GetInt(OrderedAmount);
    if (const auto found = ended.find(number); found != ended.end()) return {"", found->second};
    return {_id, _timer.IsActive() ? CurrentCollectedAmount.Get() : _prefs.GetInt(LastCollectedKey)};
}

std::string PiggyBankProgress::Renewed(const std::string& which) const {
    const bool isNumber = !which.empty() && which.find_first_not_of("0123456789") == std::string::npos;
    return isNumber || which.starts_with(R"({"Bank")") ? WriteRecord(OrderOf(which)) : which;
}

// A payment that was approved days later may find the next one, or that of another park, which stays.
int PiggyBankProgress::TakePaid(const std::string& which) {
    const OrderedPiggyBank order = OrderOf(which);
    if (IsThere(order)) OnPurchased();
    return order.Gems;
}

std::size_t PiggyBankProgress::CurrentStageAmount() const {
    return _timer.CurrentState().Get() == PiggyBankState::Premium ? 3 : 2;
}

int PiggyBankProgress::GetStageNumber(int collected) const {
    return static_cast<int>(std::ranges::count_if(Capacities(), [=](int stage) { return stage <= collected; }));
}
