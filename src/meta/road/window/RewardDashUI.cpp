/*
 * Decides when the ad offer is visible and keeps its button ready. Changes of money, price or
 * level completion lead to Refresh, which acts when the need flips; changes of the attempts lead
 * to ShowLeft, which swaps button and pause. Both end in Offer, which sets up the button for one
 * reward and is called again after each one.
 */
#include "meta/road/window/RewardDashUI.h"

#include "core/stats/LevelStats.h"
#include "core/texts/DoubleConverter.h"
#include "core/texts/Texts.h"
#include "core/texts/TimeTexts.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Label.h"
#include "meta/running/DashBalance.h"
#include "meta/running/Dashes.h"
#include "meta/running/IdleRunningProgress.h"
#include "meta/running/RewardedDashAttemptController.h"
#include "monetisation/ads/UIRewardedButton.h"

static const ContentKind<RewardDashUI> rewardDashUIKind;

void RewardDashUI::Enable() {
    // Refresh compares with this state: starting hidden makes the call at the end of Enable count
    // as a change if an offer is needed.
    _mainBlock->SetActive(false);
    const auto refresh = [this](const auto&) { Refresh(); };
    _enabled.Add(_needs->levelStats.Money.SubscribeChanges(refresh));
    _enabled.Add(_needs->dashBalance.AccelerationPrice().SubscribeChanges(refresh));
    _enabled.Add(_needs->dashBalance.AccelerationPrice().Subscribe([this](double) {
        _priceSumTMP->SetText(DoubleConverter::ToPrettyString(_needs->dashBalance.GetNextPrices(Dashes::AmountForAd)));
    }));
    _enabled.Add(_needs->idleRunningProgress.IsLevelCompleted().SubscribeChanges(refresh));
    _enabled.Add(_needs->rewardedDashAttemptController.LeftAttempts().Subscribe([this](int left) { ShowLeft(left); }));
    Refresh();
}

bool RewardDashUI::IsOfferNeeded() const {
    return !_needs->idleRunningProgress.IsLevelCompleted().Get() &&
           !DoubleConverter::Covers(_needs->levelStats.Money.Get(), _needs->dashBalance.AccelerationPrice().Get());
}

bool RewardDashUI::CanBeUsed() const {
    return _rewardedButton->IsActive() && _rewardedButton->State() != RewardedButtonState::Waiting;
}

void RewardDashUI::Refresh() {
    const bool isNeeded = IsOfferNeeded();
    // Money can change often. Without this return each change would set up the button again.
    if (isNeeded == _mainBlock->IsActiveItself()) return;
    _mainBlock->SetActive(isNeeded);
    if (isNeeded) Offer();
}

void RewardDashUI::ShowLeft(int left) {
    // Read before SetActive below changes the pause: going from 0 attempts to 3, it is still
    // active here, so the button gets a new offer.
    const bool isPauseOver = _pause->IsActive() && left > 0;
    _rewardedButton->Owner().SetActive(left > 0);
    _pause->SetActive(left <= 0);
    _availableTMP->SetText(_needs->texts.Get("Available", left, RewardedDashAttemptController::MaxAttemptAmount));
    if (isPauseOver) Offer();
}

void RewardDashUI::Offer() {
    // With no attempts left nothing is set up; ShowLeft does it once there are some again.
    if (_needs->rewardedDashAttemptController.LeftAttempts().Get() <= 0) return;
    _rewardedButton->Initialize([this] {
        _needs->dashes.OnRewardSeen();
        // The dashes just run can finish the level or change the price, and so hide the block;
        // then Refresh makes the next offer when it is needed again.
        if (_mainBlock->IsActive()) Offer();
    });
    _rewardedButton->PingAdViewInteraction(false);
}

void RewardDashUI::Update() {
    if (_pause->IsActive())
        _timerTMP->SetText(_needs->texts.Get(
            "Next free: {0}", FormatTimeEV4Max3(_needs->rewardedDashAttemptController.TimeBeforeNextReset())));
}
