#include "rewards/travelbox/TravelBoxGameScreenOffer.h"

#include "config/remote/MRemoteConfig.h"
#include "config/remote/RemoteKeys.h"
#include "engine/content/ContentKind.h"
#include "engine/motion/Tweens.h"
#include "monetisation/ads/UIRewardedButton.h"
#include "monetisation/purchases/MNonConsumables.h"
#include "rewards/travelbox/TravelBox.h"

static const ContentKind<TravelBoxGameScreenOffer> travelBoxGameScreenOfferKind;

void TravelBoxGameScreenOffer::Construct(TravelBox& travelBox, const MRemoteConfig& remote) {
    if (!remote.GetBooleanValue(RemoteKeys::UseTravelBox) || !travelBox.CheckForLoading()) return;
    _lifetime.Add(travelBox.CanShowMainOffer.Subscribe([this](bool isOffered) { SwitchTo(isOffered); }));
}

void TravelBoxGameScreenOffer::SwitchTo(bool isOffered) {
    if (isOffered) return ShowButton();
    _wait.Kill();
    Owner().SetActive(false);
}

void TravelBoxGameScreenOffer::ShowButton() {
    Owner().SetActive(true);
    auto& ultimateOffer = _needs->mNonConsumables.GetUnit<UltimateOfferNonConsumable>();
    const bool isFree = ultimateOffer.Activated();
    _rewardedButton->Initialize([this] { GiveReward(); });
    _rewardedButton->SetFree(isFree);
    _rewardedButton->PingAdViewInteraction(isFree);
    _untilFree.End();
    if (!isFree) _untilFree = ultimateOffer.UnitActivated.SubscribeOnce([this] { _rewardedButton->SetFree(true); });
    _wait = _needs->tweens.Wait(static_cast<double>(_activeDuration)).Then([this] { Hide(); }).On(*this);
}

void TravelBoxGameScreenOffer::Hide() {
    Owner().SetActive(false);
    _wait = _needs->tweens.Wait(static_cast<double>(_cooldownDuration)).Then([this] { Return(); }).On(*this);
}

void TravelBoxGameScreenOffer::Return() {
    _needs->travelBox.Update();
    if (_needs->travelBox.CanShowMainOffer.Get()) ShowButton();
}

// It goes at midnight, which brings a free box. What was tapped before still counts.
void TravelBoxGameScreenOffer::Update() {
    if (!_rewardedButton->IsLocked()) _needs->travelBox.Update();
}

void TravelBoxGameScreenOffer::GiveReward() {
    _wait.Kill();
    _needs->travelBox.GiveForAd();
    if (_needs->travelBox.CanShowMainOffer.Get()) Hide();
}
