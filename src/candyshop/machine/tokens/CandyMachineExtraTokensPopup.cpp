#include "candyshop/machine/tokens/CandyMachineExtraTokensPopup.h"

#include "analytics/MAnalytics.h"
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
    _closeButton->Clicked.Subscribe([this] { Answer(false); }).ForGood();
}

void CandyMachineExtraTokensPopup::FadeIn() {
    Window::FadeIn();
    _closeButton->SetInteractable(false);
    FadeTo(Moving(), *_noThanksCG, 1, _noThanksDur).From(0).After(_noThanksDelay).Then([this] {
        _closeButton->SetInteractable(true);
    });
}

void CandyMachineExtraTokensPopup::OnClosed() {
    Window::OnClosed();
    Moving().Kill(*_noThanksCG);
    _noThanksCG->_alpha = 1;
    _closeButton->SetInteractable(true);
}

void CandyMachineRewardTokensPopup::OnOpened() {
    CandyMachineExtraTokensPopup::OnOpened();
    _rewardedButton->Initialize([this] { Answer(true); });
    _rewardedButton->PingAdViewInteraction(false);
}

void CandyMachineIAPTokensPopup::Wake() {
    CandyMachineExtraTokensPopup::Wake();
    _iapButton->Purchased.Subscribe([this] { Answer(true); }).ForGood();
}

void CandyMachineIAPTokensPopup::OnOpened() {
    CandyMachineExtraTokensPopup::OnOpened();
    _needs->mAnalytics.OnIAPInteraction("main_screen", "Popup", _iapButton->ProductID());
}
