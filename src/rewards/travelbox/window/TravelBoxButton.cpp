#include "rewards/travelbox/window/TravelBoxButton.h"

#include "config/remote/MRemoteConfig.h"
#include "config/remote/RemoteKeys.h"
#include "core/texts/Texts.h"
#include "core/texts/TimeTexts.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/WidgetMotion.h"
#include "monetisation/ads/UIRewardedButton.h"
#include "monetisation/purchases/MNonConsumables.h"
#include "rewards/boxes/LootBoxData.h"
#include "rewards/travelbox/TravelBox.h"
#include "rewards/travelbox/window/TravelBoxInfoPopup.h"
#include "saves/PrefKeys.h"
#include "saves/PrefsManager.h"

static const ContentKind<TravelBoxButton> travelBoxButtonKind;

static constexpr double FillTime = 0.4;

void TravelBoxButton::UpdateShown() { Owner().SetActive(IsOffered()); }

bool TravelBoxButton::IsOffered() const {
    const bool areBoxesSold = _isForced || _needs->prefsManager.HasKey(PrefKeys::ChestsActivated);
    return areBoxesSold && _needs->mRemoteConfig.GetBooleanValue(RemoteKeys::UseTravelBox);
}

void TravelBoxButton::ForceShow() {
    _isForced = true;
    UpdateShown();
}

bool TravelBoxButton::HasActiveOffer() const {
    return HasFreeOffer() || (IsOffered() && _needs->travelBox.IsAvailable());
}

bool TravelBoxButton::HasFreeOffer() const { return IsOffered() && _needs->travelBox.HasFreeBox(); }

void TravelBoxButton::Subscribe() {
    TravelBox& box = _needs->travelBox;
    _lockedButton->SetActive(false);
    if (!box.Load()) return _rewardedButton->Owner().SetActive(false);
    _openedDisposable.Add(
        _infoButton->Clicked.Subscribe([this] { TravelBoxInfoPopup::Show(_needs->baseUI, _needs->travelBox); }));
    _openedDisposable.Add(box.Changed.Subscribe([this] { UpdateButtonVisual(); }));
    _openedDisposable.Add(box.BoxClosed.Subscribe([this](bool) { UpdateProgressBar(false); }));
    box.Look();
    UpdateProgressBar(true);
}

void TravelBoxButton::Unsubscribe() {
    _openedDisposable.Clear();
    _untilFree.End();
    _needs->tweens.Kill(*_progressBar);
    _needs->travelBox.ForgetLoaded();
}

void TravelBoxButton::Update() {
    TravelBox& box = _needs->travelBox;
    if (!box.IsLoaded()) return;
    box.Update();
    if (box.State() == TravelBoxState::Locked) _lockedTimer->SetText(FormatTimeHHMMSS(box.SecondsLeft()));
}

void TravelBoxButton::UpdateButtonVisual() {
    TravelBox& box = _needs->travelBox;
    const bool isLocked = box.State() == TravelBoxState::Locked;
    _lockedButton->SetActive(isLocked);
    _rewardedButton->Owner().SetActive(!isLocked);
    SetMarker(!isLocked);
    _availableLabel->SetText(isLocked ? "" : _needs->texts.Get("Available", box.BoxesLeft(), box.CycleBoxes()));
    if (isLocked) return;
    const bool isFree = box.State() == TravelBoxState::Free;
    _untilFree.End();
    _rewardedButton->Initialize([&box, isFree] { isFree ? box.GiveReward() : box.GiveForAd(); });
    if (isFree)
        _rewardedButton->SetFree(true);
    else
        OfferForAd();
}

void TravelBoxButton::OfferForAd() {
    auto& ultimateOffer = _needs->mNonConsumables.GetUnit<UltimateOfferNonConsumable>();
    const bool isFree = ultimateOffer.Activated();
    _rewardedButton->SetFree(isFree);
    if (!isFree) _untilFree = ultimateOffer.UnitActivated.SubscribeOnce([this] { UpdateButtonVisual(); });
    _rewardedButton->PingAdViewInteraction(isFree);
}

void TravelBoxButton::ShowLevel() const {
    const TravelBox& box = _needs->travelBox;
    _picture->SetModel(box.LootBoxData()._icon.name);
    _levelLabel->SetText(_needs->texts.Get("Level {0}", box.CurrentLevel() + 1));
    _progressLabel->SetText(box.ProgressText(_needs->texts));
}

void TravelBoxButton::UpdateProgressBar(bool isInstant) {
    const TravelBox& box = _needs->travelBox;
    const float fill = box.Fill();
    _needs->tweens.Kill(*_progressBar);
    if (isInstant) {
        _progressBar->_fill = fill;
        return ShowLevel();
    }
    if (fill > 0) {
        FillTo(_needs->tweens, *_progressBar, fill, FillTime).With(Ease::InQuad);
        return ShowLevel();
    }
    FillTo(_needs->tweens, *_progressBar, 1, FillTime).Then([this] { // a new level, with nothing in it yet
        _progressBar->_fill = 0;
        ShowLevel();
    });
}
