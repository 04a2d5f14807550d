#include "monetisation/ads/UIRewardedButton.h"

#include "analytics/events/AdEvents.h"
#include "config/remote/MRemoteConfig.h"
#include "config/remote/RemoteKeys.h"
#include "core/audio/MAudio.h"
#include "core/pool/MPool.h"
#include "core/scenes/MSceneLoader.h"
#include "core/stats/GameStats.h"
#include "core/texts/DoubleConverter.h"
#include "core/texts/Texts.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Canvas.h"
#include "engine/widgets/ChangesMeaning.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/MustBeMeant.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Rect.h"
#include "monetisation/ads/FlyingWorldTicket.h"
#include "monetisation/ads/MAds.h"
#include "monetisation/purchases/MNonConsumables.h"
#include "rewards/GemPromise.h"
#include "ui/base/BaseUI.h"
#include "ui/base/Window.h"

static const ContentKind<UIRewardedButton> uIRewardedButtonKind;
static const ContentKind<UIRewardedButtonWithCustomText> uIRewardedButtonWithCustomTextKind;

void UIRewardedButton::Enable() {
    MustBeMeant::Of(*_button).now = [this] { return !IsFree(); };
    ChangesMeaning::Of(*_button).now = [this] { return static_cast<int>(_currentState); }; // free, or for an ad
    _enabled.Add(_button->Clicked.Subscribe([this] { OnClick(); }));
    if (_skipAdButton) _enabled.Add(_skipAdButton->Clicked.Subscribe([this] { LockButtons(); }));
    CheckState(WantedState());
}

void UIRewardedButton::Initialize(std::function<void()> onAdSuccess, std::function<void()> onAdUnSuccess) {
    SetInteractable(true);
    _onAdSuccess = std::move(onAdSuccess);
    _onAdUnSuccess = std::move(onAdUnSuccess);
}

void UIRewardedButton::SetFree(bool free) {
    _free = free;
    if (free) CheckState(RewardedButtonState::Free);
    if (_skipAdButton) _skipAdButton->Owner().SetActive(!free);
}

void UIRewardedButton::PingAdViewInteraction(bool isFree) const {
    if (!isFree && !IsFree())
        _needs->adEvents.OnAdViewInteraction(_placement, _adViewType, HoldsTicket(),
                                             _needs->gameStats.PeekLastTicketFree());
}

void UIRewardedButton::SetInteractable(bool on) const {
    _button->SetInteractable(on);
    if (_skipAdButton) _skipAdButton->SetInteractable(on);
}

void UIRewardedButton::UnlockButton() const { _button->SetInteractable(true); }
bool UIRewardedButton::IsLocked() const { return !_button->_isInteractable; }

bool UIRewardedButton::HoldsTicket() const {
    return _needs->gameStats.TicketsBalance().Get() > 0 &&
           _needs->mRemoteConfig.GetBooleanValue(RemoteKeys::UseTickets);
}

bool UIRewardedButton::IsFree() const {
    return _free ||
           (_isFreeWithUltimateOffer && _needs->mNonConsumables.GetUnit<UltimateOfferNonConsumable>().Activated());
}

RewardedButtonState UIRewardedButton::WantedState() const {
    if (IsFree()) return RewardedButtonState::Free;
    if (HoldsTicket()) return RewardedButtonState::Ticket;
    return _needs->mAds.IsRewardedAdReady() ? RewardedButtonState::Ready : RewardedButtonState::Waiting;
}

void UIRewardedButton::CheckState(RewardedButtonState state) {
    if (state == std::exchange(_currentState, state)) return;
    SwitchOutlookTo(state);
}

void UIRewardedButton::ShowAnew() {
    _currentState = WantedState();
    SwitchOutlookTo(_currentState);
}

void UIRewardedButton::SwitchOutlookTo(RewardedButtonState state) const {
    const RewardedButtonLook& look = state == RewardedButtonState::Free      ? _freeLook
                                     : state == RewardedButtonState::Ticket  ? _ticket
                                     : state == RewardedButtonState::Waiting ? _waiting
                                                                             : _ready;
    _buttonImage->_tone = look.tone;
    _adIcon->Owner().SetActive(!look.icon.name.empty());
    if (!look.icon.name.empty()) _adIcon->SetIcon(look.icon.name);
    ShowText(*_buttonText, look.text);
}

void UIRewardedButton::ShowText(Label& label, const std::string& term) const {
    term.empty() ? label.SetText("") : label.SetTerm(term);
}

void UIRewardedButton::OnClick() {
    const auto* window = Owner().FindAbove<Window>();
    if (window && window->IsFadingAway()) return; // another finger has just declined
    _successAtTap = _onAdSuccess;
    _gemTimes = _needs->gemPromise.Times().Get();
    if (IsFree()) {
        _free = false;
        LockButtons();
        ReactToRewardedResult(true);
    } else if (HoldsTicket()) {
        LockButtons();
        PayWithTicket();
    } else if (_needs->mAds.IsRewardedAdReady()) {
        LockButtons();
        _needs->mAds.ShowRewardedAd(_placement, _adViewType, [self = Ref<UIRewardedButton>(*this)](bool isEarned) {
            if (self) self->ReactToRewardedResult(isEarned); // else its window went with the park meanwhile
        });
    }
}

void UIRewardedButton::PayWithTicket() {
    auto& ticket = _needs->mPool.Get(_flyingTicket, {.parent = &_needs->baseUI._canvas->Owner()});
    const auto land = [self = Ref<UIRewardedButton>(*this), hold = _needs->mSceneLoader.HoldScene()] {
        if (self) self->OnTicketLanded(); // else its window is gone, and the player keeps the ticket
    };
    ticket.Launch(_button->Owner().Find<Rect>()->MiddleOnScreen(), land);
    TicketFlies.Raise(ticket._flyTime);
}

void UIRewardedButton::OnTicketLanded() {
    if (_needs->mSceneLoader.IsLeaving()) return; // what it pays for would stay behind: the player keeps it
    _needs->mAudio.PlaySound(AudioEvent::BuildingSkinVipClick);
    _needs->mAds.PayWithTicket(_placement, _adViewType, [this](bool isEarned) { ReactToRewardedResult(isEarned); });
}

void UIRewardedButton::ReactToRewardedResult(bool isEarned) {
    const auto onFailure = std::exchange(_onAdUnSuccess, {});
    if (!isEarned) SetInteractable(true);
    const auto answer = isEarned ? _successAtTap : onFailure;
    const GemPromise::Kept kept(_needs->gemPromise, _gemTimes);
    if (answer) answer();
}

void UIRewardedButtonWithCustomText::SetMultiplier(float multiplier) {
    _multiplier = DoubleConverter::ToPrettyString(static_cast<double>(multiplier), {.showSmallAmounts = false});
    ShowAnew();
}

void UIRewardedButtonWithCustomText::ShowText(Label& label, const std::string& term) const {
    label.SetText(_needs->texts.Get(term, _multiplier));
}
