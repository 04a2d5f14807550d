/*
 * Turns progress of the run into coins on the road, and coins that have landed into money. Changes
 * of the stage and sub-stage reach the spawner as bags and as dash time, both measured against how
 * far the dash still carries the runner. Each update spawns first and then takes what the runner
 * touches off the road, raising CurrencyGot. Payment comes later, through the calls for landed
 * coins.
 */
#include "meta/road/coins/IdleRunningCurrencyController.h"

#include <algorithm>

#include "core/audio/MAudio.h"
#include "engine/content/ContentKind.h"
#include "engine/world/physics/Collider.h"
#include "meta/road/coins/CurrencySpawner.h"
#include "meta/road/runner/IdleRunningCharacter.h"
#include "meta/road/track/IdleRunningLevel.h"
#include "meta/running/DashBalance.h"
#include "meta/running/IdleCurrencyController.h"
#include "meta/running/IdleRunningAccelerator.h"
#include "meta/running/IdleRunningProgress.h"
#include "meta/running/OfflineRunningTracker.h"

static const ContentKind<IdleRunningCurrencyController> idleRunningCurrencyControllerKind;

void IdleRunningCurrencyController::Begin(const IdleRunningLevel& level, const IdleRunningCharacter& runner,
                                          const IdleRunningAccelerator& accelerator) {
    _level = &level;
    _runner = &runner;
    _accelerator = &accelerator;
    // Idle pay counts from here, so time before the run is not paid by the first coin.
    _lastIdleGotTime = _needs->clock.Now();
    const IdleRunningProgress& progress = _needs->idleRunningProgress;
    _stay.Add(progress.AllSubStage().SubscribeChanges([this](int) { ProvideSubStageReward(); }));
    _stay.Add(progress.AllStage().SubscribeChanges([this](int) { ProvideStageReward(); }));
    _stay.Add(_needs->offlineRunningTracker.OfflineTimeElapsed.Subscribe(
        [this](float) { _lastIdleGotTime = _needs->clock.Now(); })); // that time has been paid
    _currencySpawner->Begin(level, runner.CurrencyCollectionZ());
}

void IdleRunningCurrencyController::End() {
    _stay.Clear();
    _currencySpawner->HideAllSpawned();
    // From now on Update does nothing.
    _level = nullptr;
}

void IdleRunningCurrencyController::Update() {
    if (!_level) return;
    _currencySpawner->UpdateSpawning(_needs->clock.DeltaTime(), _accelerator->SpeedMultiplier());
    PickUp();
}

void IdleRunningCurrencyController::PickUp() {
    for (const Collider* touched : _needs->collisions.FindTouching(_runner->Body())) {
        auto* currency = touched->Owner().Find<IdleRunningCurrency>();
        if (!currency) continue;
        // Copied before Take, because the pool may hand the coin out again, and that sets its
        // reward to 0.
        const Picked picked{currency->_type, currency->Owner().Position(), currency->reward};
        _currencySpawner->Take(*currency);
        CurrencyGot.Raise(picked);
    }
}

float IdleRunningCurrencyController::GetMinSpawnDistance() const {
    // If the way is 40 units and the dash still covers 30, this is 10; a dash that covers more
    // than the way makes it negative.
    return _level->CurrencySpawnZ() - _runner->CurrencyCollectionZ() - _accelerator->GetPassedDistance();
}

// Coins that begin at the far end while the dash lasts still reach the runner in it.
void IdleRunningCurrencyController::ProvideSubStageReward() const {
    const float way = _level->CurrencySpawnZ() - _runner->CurrencyCollectionZ();
    // A dash of 10 seconds with a way of 3 leaves 7 for new coins. One shorter than the way gives
    // 0: then only the gaps on the road are filled.
    const float duration = _accelerator->GetAccelerationDur() - _accelerator->CalculateTimeToPass(way);
    _currencySpawner->UpdateNonIdleTimer(std::max(duration, 0.f), GetMinSpawnDistance());
}

void IdleRunningCurrencyController::ProvideStageReward() const {
    _currencySpawner->SpawnStageReward(_needs->dashBalance.GetStageReward(), GetMinSpawnDistance());
}

void IdleRunningCurrencyController::OnIdleAnimated() {
    const Instant now = _needs->clock.Now();
    // The old time is replaced as it is read, so no stretch is paid twice; abs keeps the pay from
    // going negative should the clock have gone back.
    const std::chrono::duration<float> passed = now - std::exchange(_lastIdleGotTime, now);
    _needs->idleCurrencyController.AddCurrencyByElapsedTime(std::abs(passed.count()));
    _needs->mAudio.PlaySound(AudioEvent::CollectBrownCoin);
}

void IdleRunningCurrencyController::OnNonIdleAnimated() {
    IdleCurrencyController& currency = _needs->idleCurrencyController;
    // The coin that landed is off the road already, hence the 1. With 120 kept and 3 coins left it
    // pays 30; with none left it pays all.
    currency.PickUpNonIdleCurrency(currency.NonIdleCurrency().Get() / (_currencySpawner->GetLeftNonIdleAmount() + 1));
    _needs->mAudio.PlaySound(AudioEvent::CollectGoldCoin);
}

void IdleRunningCurrencyController::OnStageRewardAnimated(double share) {
    _needs->idleCurrencyController.PickUpStageReward(share);
    _needs->mAudio.PlaySound(AudioEvent::CollectGoldCoin);
}
