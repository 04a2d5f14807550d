/*
 * Runs the popups that offer tokens and turns what the player does into Answered. As the window
 * fades in, the base class locks the offer, lets its button grow and then calls PresentOffer,
 * while the way to decline fades in on a timer of its own. The derived classes supply the button,
 * its lock and what counts as earned. Closing the window is left to whoever hears the answer.
 */
#include "candyshop/machine/tokens/CandyMachineExtraTokensPopup.h"

#include "analytics/events/PurchaseEvents.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/CanvasGroup.h"
#include "engine/widgets/WidgetMotion.h"
#include "monetisation/ads/UIRewardedButton.h"
#include "monetisation/purchases/ShopIAPButton.h"

static const ContentKind<CandyMachineRewardTokensPopup> candyMachineRewardTokensPopupKind;
static const ContentKind<CandyMachineRewardSuperTokensPopup> candyMachineRewardSuperTokensPopupKind;
static const ContentKind<CandyMachineIAPTokensPopup> candyMachineIAPTokensPopupKind;

void CandyMachineExtraTokensPopup::Wake() {
    // Made once for all openings; Answer drops clicks that come while the window isn't open.
    _closeButton->Clicked.Subscribe([this] { Answer(false); }).ForGood();
}

void CandyMachineExtraTokensPopup::FadeIn() {
    Window::FadeIn();
    _closeButton->SetInteractable(false);
    FadeTo(Moving(), *_noThanksCG, 1, _noThanksDur).From(0).After(_noThanksDelay).Then([this] {
        // While the offer still grows, its lock is only the one set by LockOffer below and says
        // nothing about a payment. By default the offer is ready after 1 second and this runs
        // after 1.6, but the fields can be set the other way round.
        _closeButton->SetInteractable(_growing.IsPlaying() || !IsOfferLocked()); // else it is being paid already
    });
    LockOffer();
    Offer().SetLocalScale(Vec3(0));
    _growing = Moving()
                   .InOrder()
                   .Pause(static_cast<double>(_rewardButtonDelay))
                   .Append(Moving().Scale(Offer(), Vec3(1), static_cast<double>(_duration)).With(Ease::OutBack))
                   .Call([this] { PresentOffer(); })
                   .On(*this);
}

void CandyMachineExtraTokensPopup::OnClosed() {
    Window::OnClosed();
    // Closed early, the popup must not present its offer afterwards. The lines below undo a fade
    // that was cut short.
    _growing.Kill();
    Moving().Kill(*_noThanksCG);
    _noThanksCG->_alpha = 1;
    _closeButton->SetInteractable(true);
}

Object& CandyMachineRewardTokensPopup::Offer() const { return _rewardedButton->Owner(); }
void CandyMachineRewardTokensPopup::LockOffer() { _rewardedButton->LockButtons(); }
bool CandyMachineRewardTokensPopup::IsOfferLocked() const { return _rewardedButton->IsLocked(); }
void CandyMachineRewardTokensPopup::PresentOffer() {
    _rewardedButton->Initialize([this] { Answer(true); });
    _rewardedButton->PingAdViewInteraction(false);
}

void CandyMachineIAPTokensPopup::Wake() {
    // The base class connects the closing button, so leaving this out would make it do nothing.
    CandyMachineExtraTokensPopup::Wake();
    _iapButton->Purchased.Subscribe([this] { Answer(true); }).ForGood();
}

void CandyMachineIAPTokensPopup::OnOpened() {
    CandyMachineExtraTokensPopup::OnOpened();
    _needs->purchaseEvents.OnIAPInteraction("main_screen", "Popup", _iapButton->ProductID());
}

Object& CandyMachineIAPTokensPopup::Offer() const { return _iapButton->Owner(); }
// IsOfferLocked isn't overridden for this popup, so this lock never keeps the closing button from
// becoming usable.
void CandyMachineIAPTokensPopup::LockOffer() { _iapButton->IAPButton().SwitchIsLocked(true); }
void CandyMachineIAPTokensPopup::PresentOffer() { _iapButton->IAPButton().SwitchIsLocked(false); }
