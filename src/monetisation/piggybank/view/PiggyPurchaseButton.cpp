/*
 * Ties the shop card to the piggy bank's current product and keeps its button and hint up to date.
 * Enable gives the card its product and subscribes to everything the button depends on; each of
 * these changes ends in UpdateButton, which reads all values afresh, so their order doesn't
 * matter.
 */
#include "monetisation/piggybank/view/PiggyPurchaseButton.h"

#include "core/texts/Texts.h"
#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "monetisation/piggybank/MPiggyBank.h"
#include "monetisation/purchases/ProductCatalogue.h"
#include "monetisation/purchases/ShopIAPButton.h"
#include "rewards/GemPromise.h"

static const ContentKind<PiggyPurchaseButton> piggyPurchaseButtonKind;

void PiggyPurchaseButton::CheckSettings(const ContentCheck& check) const {
    const ProductCatalogue catalogue(check.templates);
    // Either product can be the one on sale, so both have to be in the catalogue, whichever the
    // bank offers at the moment.
    for (const char* product : {MPiggyBank::StandardProduct, MPiggyBank::PremiumProduct})
        if (!catalogue.Find(product))
            throw ContentError("", "sells " + std::string(product) + ", which no file of products has");
}

void PiggyPurchaseButton::Enable() {
    ScriptedIapButton& store = _card->IAPButton();
    // The product is set before the subscriptions, because UpdateButton asks the card's store
    // button for it.
    _card->SetProductID(_needs->mPiggyBank.ProductID());
    _openedDisposable.Add(store.Fetched.Subscribe([this](const StoreProduct&) { UpdateButton(); }));
    _openedDisposable.Add(_needs->mPiggyBank.Progress().CanPurchase.Subscribe([this](bool) { UpdateButton(); }));
    _openedDisposable.Add(
        _needs->mPiggyBank.Progress().CurrentCollectedAmount.Subscribe([this](int) { UpdateButton(); }));
    _openedDisposable.Add(_needs->gemPromise.Times().SubscribeChanges([this](int) { UpdateButton(); }));
}

void PiggyPurchaseButton::UpdateButton() const {
    ScriptedIapButton& store = _card->IAPButton();
    const bool canPurchase = _needs->mPiggyBank.Progress().CanPurchase.Get();
    store.which = _needs->mPiggyBank.Progress().Which();
    store.SwitchIsLocked(!canPurchase);
    // The lock shows only whether enough was collected. Pressing also needs the store's product,
    // so an unlocked button can still wait for the store.
    store.Owner().Find<Button>()->SetInteractable(canPurchase && store.Product());
    if (_hint) _hint->SetText(Hint());
}

std::string PiggyPurchaseButton::Hint() const {
    const PiggyBankProgress& progress = _needs->mPiggyBank.Progress();
    const auto promised = [this](int gems) { return gems * _needs->gemPromise.Times().Get(); };
    // Too early names the whole first capacity, not what is still missing from it. Room left is
    // multiplied by the promise too: 450 of 600 with a promise of 2 gives 150 * 2 = 300.
    if (!progress.CanPurchase.Get()) return _needs->texts.Get("PiggyTooEarly", promised(progress.Capacities().front()));
    if (progress.IsFull.Get()) return _needs->texts.Get("PiggyHoldsNoMore");
    return _needs->texts.Get("PiggyRoomLeft",
                             promised(progress.CurrentCapacity() - progress.CurrentCollectedAmount.Get()));
}
