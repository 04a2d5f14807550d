#include "monetisation/shop/AdAttemptButton.h"

#include <cmath>

#include "core/texts/Texts.h"
#include "core/texts/TimeTexts.h"
#include "engine/frame/Clock.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "monetisation/ads/UIRewardedButton.h"
#include "saves/PrefsManager.h"
#include "saves/time/SavedTimes.h"

void AdAttemptButton::AddKeysTo(ApprovedKeys& keys) const {
    keys.StringKeys.push_back(PrefAdTime());
    keys.IntKeys.push_back(PrefAdAttempts());
}

void AdAttemptButton::Init(int attempts, float cooldown) {
    _totalAttempts = attempts;
    _leftAttempts = _needs->prefsManager.GetInt(PrefAdAttempts(), attempts);
    _buttonCooldown = cooldown;
}

float AdAttemptButton::GetCooldownLeft() const {
    const std::string key = PrefAdTime();
    if (!_needs->prefsManager.HasKey(key)) return -1;
    const Instant start = LoadTime(_needs->prefsManager, _needs->clock, key);
    return _buttonCooldown - std::abs(std::chrono::duration<float>(_needs->clock.Now() - start).count());
}

bool AdAttemptButton::HasActiveOffer() const { return Owner().IsActiveItself() && IsAvailable(); }

bool AdAttemptButton::HasFreeOffer() const {
    return HasActiveOffer() && _freeButton && _freeButton->Owner().IsActiveItself();
}

void AdAttemptButton::OnShopOpened() {
    Init();
    _rewardedButton->Initialize([this] { OnRewardSeen(); });
    UpdateButtonVisual();
    const float left = GetCooldownLeft();
    _timerInProgress = left > 0;
    if (left <= 0) _leftAttempts = _totalAttempts;
    _leftAttempts > 0 ? ShowUnlocked(Owner().IsActive()) : ShowLocked();
    UpdateTimer();
}

void AdAttemptButton::UpdateTimer() {
    const float left = GetCooldownLeft();
    if (left > 0) return _cooldownText->SetText(FormatTimeHHMMSS(left));
    if (!std::exchange(_timerInProgress, false)) return;
    _leftAttempts = _totalAttempts;
    ShowUnlocked(true);
}

void AdAttemptButton::ShowLocked() {
    _lockedButton->SetActive(true);
    _rewardedButton->Owner().SetActive(false);
    _attemptsLabel->SetText("");
    SetMarker(false);
}

void AdAttemptButton::ShowUnlocked(bool isNew) {
    if (isNew) _rewardedButton->PingAdViewInteraction(false);
    _attemptsLabel->SetText(_needs->texts.Get("Available", _leftAttempts, _totalAttempts));
    _rewardedButton->UnlockButton();
    _lockedButton->SetActive(false);
    _rewardedButton->Owner().SetActive(!_freeButton || !_freeButton->Owner().IsActiveItself());
    SetMarker(true);
}

// What the ad brought and the attempt that it took are saved together.
void AdAttemptButton::OnRewardSeen() {
    const PrefsManager::Batch together(_needs->prefsManager);
    GiveReward();
    RewardReceived.Raise();
    --_leftAttempts;
    if (GetCooldownLeft() <= 0) {
        SaveTime(_needs->prefsManager, _needs->clock, PrefAdTime());
        _timerInProgress = true;
    }
    _needs->prefsManager.SetInt(PrefAdAttempts(), _leftAttempts);
    _leftAttempts <= 0 ? ShowLocked() : ShowUnlocked(true);
}

void AdAttemptButton::MakeFree() {
    _freeButton->Owner().SetActive(true);
    _rewardedButton->Owner().SetActive(false);
    _free.Clear();
    _free.Add(_freeButton->Clicked.SubscribeOnce([this] { TakeFree(); }));
}

void AdAttemptButton::TakeFree() {
    _free.Clear();
    _freeButton->Owner().SetActive(false);
    _rewardedButton->Owner().SetActive(true);
    GiveReward(); // neither an attempt nor a cycle
    FreeRewardReceived.Raise();
}
