/*
 * Accrues InvestCoins into a capped storage and holds coins granted on the road until they are
 * picked up into the player's balance. Elapsed seconds, from the one-second loop or from the
 * offline tracker's signal, go through AddCurrencyByElapsedTime to AddIdleCurrency, which applies
 * the cap. The storage and both road amounts share _savedData and are saved as one record. Loading
 * has to come before GoOn, which restarts the loop and asks the tracker for the time away.
 */
#include "meta/running/IdleCurrencyController.h"

#include <spdlog/spdlog.h>

#include <algorithm>

#include "core/stats/GameStats.h"
#include "engine/content/Services.h"
#include "engine/scene/Scenes.h"
#include "meta/running/IdleCurrencyBalance.h"
#include "meta/running/OfflineRunningTracker.h"
#include "monetisation/purchases/MNonConsumables.h"
#include "rewards/meta/MetaRewards.h"
#include "saves/PrefKey.h"
#include "saves/PrefsManager.h"
#include "saves/Records.h"
#include "saves/cloud/CloudBootstrapPart.h"

namespace PrefKeys {
static const PrefKey<std::string> IdleCurrencyProgress{"pref_idle_currency_progress"};
static const PrefKey<int> IdleCurrencyStarted{"IdleCurrencyController_Started"};
} // namespace PrefKeys

static const ServiceKind<IdleCurrencyController> idleCurrencyControllerKind;

void IdleCurrencyController::Construct(CloudBootstrapPart& cloudBootstrapPart) {
    // A cloud reload stops the loop and reads the new values at once, but income resumes after
    // BlockWriting clears.
    _lifetime.Add(cloudBootstrapPart.CloudGameReload.Subscribe([this] {
        _needs->idleCurrencyBalance.RefreshOfflineIncomes();
        Load();
        _needs->scenes.tasks.Start("idle income of the copy", _needs->scenes.life.Token(), GoOnOnceSaved());
    }));
    // Must be subscribed before GoOn below: Initialize raises the elapsed time during that call,
    // and a later subscriber would miss it.
    _lifetime.Add(_needs->offlineRunningTracker.OfflineTimeElapsed.Subscribe(
        [this](float seconds) { AddCurrencyForOffline(seconds); }));
    _lifetime.Add(_savedData.IdleCurrency.SubscribeChanges([this](double) { UpdateIsFull(); }));
    _lifetime.Add(
        _needs->idleCurrencyBalance.MaxStorageCapacity().SubscribeChanges([this](double) { UpdateIsFull(); }));
    Load();
    GoOn();
    AddCurrencyFromPreviousSession();
}

void IdleCurrencyController::Load() {
    // Clears the flag as well as the loop; otherwise EnableAutoMode would return early after a
    // reload and nothing would fill the storage.
    DisableAutoMode();
    LoadProgress();
    UpdateIsFull();
}

void IdleCurrencyController::GoOn() {
    EnableAutoMode();
    _needs->offlineRunningTracker.Initialize();
}

// What comes while the copy takes the place of the saves would be forgotten with the next start.
Task<> IdleCurrencyController::GoOnOnceSaved() {
    co_await Until{[this] { return !_needs->prefsManager.BlockWriting; }};
    GoOn();
}

void IdleCurrencyController::LoadProgress() {
    IdleCurrencySavedData saved;
    LoadRecord(_needs->prefsManager, PrefKeys::IdleCurrencyProgress, saved);
    // Negative amounts in a record become 0. Setting the values one by one keeps the Reactive
    // objects that the getters hand out.
    _savedData.IdleCurrency.Set(std::max(saved.IdleCurrency.Get(), 0.0));
    _savedData.NonIdleCurrency.Set(std::max(saved.NonIdleCurrency.Get(), 0.0));
    _savedData.StageRewards.Set(std::max(saved.StageRewards.Get(), 0.0));
}

void IdleCurrencyController::SaveData() const {
    SaveRecord(_needs->prefsManager, PrefKeys::IdleCurrencyProgress, _savedData);
}

void IdleCurrencyController::AddCurrencyFromPreviousSession() {
    // Asks for the whole amount on the road, so PickUp empties it; with 0 there it returns without
    // saving.
    PickUpNonIdleCurrency(_savedData.NonIdleCurrency.Get());
    PickUpStageReward(_savedData.StageRewards.Get());
}

void IdleCurrencyController::UpdateIsFull() {
    // The storage can hold more than its capacity after that has shrunk, hence not a test for
    // equality.
    _isFull.Set(_savedData.IdleCurrency.Get() >= _needs->idleCurrencyBalance.MaxStorageCapacity().Get());
}

// The key's presence decides, not its value.
bool IdleCurrencyController::IsStarted() const { return _needs->prefsManager.HasKey(PrefKeys::IdleCurrencyStarted); }

void IdleCurrencyController::Start() {
    // Does not begin the filling: EnableAutoMode has to be called afterwards, since it refuses
    // until this key exists.
    if (!IsStarted()) _needs->prefsManager.SetInt(PrefKeys::IdleCurrencyStarted, 1);
}

void IdleCurrencyController::EnableAutoMode() {
    // A repeated call must not start a second loop, which would double the income.
    if (_isAutoModeEnabled || !IsStarted()) return;
    _isAutoModeEnabled = true;
    _filling = CancelSource(_needs->scenes.life.Token());
    _needs->scenes.tasks.Start("fill the idle storage", _filling.Token(), FillStorage());
}

void IdleCurrencyController::DisableAutoMode() {
    _isAutoModeEnabled = false;
    _filling.Cancel();
}

Task<> IdleCurrencyController::FillStorage() {
    for (;;) {
        co_await UnscaledSeconds{1};
        AddCurrencyByElapsedTime(1);
    }
}

// What came and until when it did are kept together: a crash neither loses time nor counts it twice.
void IdleCurrencyController::AddCurrencyByElapsedTime(float seconds) {
    AddIdleCurrency(_needs->idleCurrencyBalance.IncomePerSecond().Get() * static_cast<double>(seconds));
    // Moves the time on even when the storage was full and took nothing, so those seconds are not
    // paid later.
    _needs->offlineRunningTracker.SaveLastSeen();
}

// With the purchases that may double it.
void IdleCurrencyController::AddCurrencyForOffline(float seconds) {
    if (!IsStarted()) return;
    // The income is read when the callback runs, not when the time was reported. The log shows the
    // amount before the cap, so the storage may have taken less.
    _lifetime.Add(FirstTrue(_needs->mNonConsumables.UnitsUpdated(), [this, seconds] {
        AddCurrencyByElapsedTime(seconds);
        spdlog::info("added from offline {}",
                     _needs->idleCurrencyBalance.IncomePerSecond().Get() * static_cast<double>(seconds));
    }));
}

void IdleCurrencyController::AddIdleCurrency(double amount) {
    const double held = _savedData.IdleCurrency.Get();
    // A surplus is kept rather than cut: with capacity 100 and 130 held, most is 130 and nothing
    // changes. With 95 held and 10 coming, the result is 100.
    const double most = std::max(_needs->idleCurrencyBalance.MaxStorageCapacity().Get(), held);
    if (held >= most || amount <= 0) return;
    _savedData.IdleCurrency.Set(std::min(held + amount, most));
    _needs->prefsManager.SetStringWithNextWrite(PrefKeys::IdleCurrencyProgress, WriteRecord(_savedData));
}

static int TimesOf(InvestCoinSource source) {
    if (source == InvestCoinSource::popup_gems) return 3;
    return source == InvestCoinSource::popup_rewarded ? 2 : 1;
}

bool IdleCurrencyController::CollectAllIdleCurrency(InvestCoinSource source, const Object* from) {
    const int price = source == InvestCoinSource::popup_gems ? HardCurrencyAmount : 0;
    // The minimum applies to the gem price alone; the other sources may collect fractions below 1.
    const double held = _savedData.IdleCurrency.Get(), least = price > 0 ? LeastForGems : 0;
    if (held <= 0 || held < least || _needs->gameStats.HardBalance().Get() < price) return false;
    // From here nothing can be refused, so the payment, the emptied storage and the reward belong
    // to one batch. With 40 held, popup_gems takes 50 gems and gives 120 coins.
    const PrefsManager::Batch together(_needs->prefsManager);
    if (price > 0) _needs->gameStats.RegisterHardTransaction(-price);
    _savedData.IdleCurrency.Set(0);
    SaveData();
    InvestCoinReward(held * TimesOf(source), source).Give(_needs->rewardEvents, from, {});
    return true;
}

void IdleCurrencyController::GrantOnRoad(double subStageReward, double stageReward) {
    _savedData.NonIdleCurrency.Set(_savedData.NonIdleCurrency.Get() + subStageReward);
    _savedData.StageRewards.Set(_savedData.StageRewards.Get() + stageReward);
    SaveData();
}

void IdleCurrencyController::PickUp(Reactive<double>& from, double amount) {
    // Asking for more than lies there gives what is left: 10 asked of 4 moves 4. The two amounts
    // change within one batch, so coins neither vanish nor double between them.
    const double picked = std::min(amount, from.Get());
    if (picked <= 0) return;
    const PrefsManager::Batch together(_needs->prefsManager);
    from.Set(from.Get() - picked);
    _needs->gameStats.InvestCoins.Set(_needs->gameStats.InvestCoins.Get() + picked);
    SaveData();
}

void IdleCurrencyController::BeginAnew() {
    // Coins on the road stay; they can still be picked up.
    _savedData.IdleCurrency.Set(0);
    SaveData();
    _needs->idleCurrencyBalance.RefreshOfflineIncomes();
}
