#include "monetisation/piggybank/view/PiggyBankScreen.h"

#include "analytics/events/PurchaseEvents.h"
#include "engine/content/ContentKind.h"
#include "monetisation/piggybank/MPiggyBank.h"

static const ContentKind<PiggyBankScreen> piggyBankScreenKind;

void PiggyBankScreen::OnOpened() {
    Window::OnOpened();
    _openedDisposable.Add(_needs->mPiggyBank.Progress().CanPurchase.Subscribe(
        [this](bool canPurchase) { _buttonGlow->SetActive(canPurchase); }));
    _needs->purchaseEvents.OnIAPInteraction("upgrades", "Popup", _needs->mPiggyBank.ProductID());
}
