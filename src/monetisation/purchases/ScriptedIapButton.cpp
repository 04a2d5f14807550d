#include "monetisation/purchases/ScriptedIapButton.h"

#include <algorithm>
#include <boost/describe/enum_to_string.hpp>

#include "analytics/events/PurchaseEvents.h"
#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/MustBeMeant.h"
#include "monetisation/purchases/IAPBlockerPopup.h"
#include "monetisation/purchases/MIAPManager.h"
#include "monetisation/purchases/Purchases.h"
#include "platform/store/IProductCatalogue.h"

static const ContentKind<ScriptedIapButton> scriptedIapButtonKind;

void ScriptedIapButton::Enable() {
    MustBeMeant::Of(*this);
    _enabled.Add(Owner().Find<Button>()->Clicked.Subscribe([this] { TryToPurchase(); }));
    _enabled.Add(_needs->mIAPManager.ProductFetched.Subscribe([this](const StoreProduct& product) {
        if (product.id == _productID) OnFetched();
    }));
    const auto orderChanges = [this](const StoreProduct&) {
        if (IsPartlyOrdered() != _wasPartlyOrdered) OnFetched();
    };
    for (const auto answer :
         {&MIAPManager::PurchasePending, &MIAPManager::PurchaseSucceeded, &MIAPManager::PurchaseFailed})
        _enabled.Add((_needs->mIAPManager.*answer).Subscribe(orderChanges));
    OnFetched();
}

void ScriptedIapButton::SetProductID(const std::string& productID) {
    _productID = productID;
    if (IsActive()) OnFetched();
}

const StoreProduct* ScriptedIapButton::Product() const { return _needs->mIAPManager.CheckForFetched(_productID); }

std::string ScriptedIapButton::GetIAPSource() const {
    return _sourcePrefix + boost::describe::enum_to_string(_source, "");
}

void ScriptedIapButton::OnFetched() {
    _wasPartlyOrdered = IsPartlyOrdered();
    Owner().Find<Button>()->SetInteractable(CanBuy());
    if (const StoreProduct* product = Product()) Fetched.Raise(*product);
}

bool ScriptedIapButton::CanBuy() const {
    const StoreProduct* product = Product();
    return product && product->isAvailable && !IsPartlyOrdered();
}

// By another order. The same one once more is refused by the store.
bool ScriptedIapButton::IsPartlyOrdered() const {
    const auto isPending = [this](const std::string& id) { return _needs->mIAPManager.IsPending(id); };
    const ::Product* own = _needs->iProductCatalogue.Find(_productID);
    if (own && !isPending(own->id) && std::ranges::any_of(own->pairedWith, isPending)) return true;
    return std::ranges::any_of(_needs->iProductCatalogue.Products(), [&](const ::Product& whole) {
        return std::ranges::count(whole.pairedWith, _productID) > 0 && isPending(whole.id);
    });
}

void ScriptedIapButton::TryToPurchase() {
    if (!CanBuy() || _isLocked) return;
    if (_sendClick) _needs->purchaseEvents.OnIAPInteraction(GetIAPSource(), "Click", _productID);
    _needs->purchaseEvents.OnIAPInteraction(GetIAPSource(), "Buy", _productID);

    _buying.Clear();
    const auto ends = [this, id = _productID](const StoreProduct& failed) {
        if (failed.id == id) _needs->iapBlockerPopup.Hide();
    };
    _buying.Add(_needs->mIAPManager.PurchaseFailed.Subscribe(ends));
    _buying.Add(_needs->mIAPManager.PurchasePending.Subscribe(ends));
    _buying.Add(_needs->purchases.Delivered.Subscribe([this, id = _productID](const StoreProduct& bought) {
        if (bought.id != id) return; // a pending one may come much later
        _needs->iapBlockerPopup.Hide();
        _buying.Clear();
        Completed.Raise(bought);
    }));
    _needs->iapBlockerPopup.Show();
    const Ref<Object> from = startPoint ? startPoint : Ref<Object>(Owner());
    _needs->purchases.Buy(_productID, {.from = from, .source = GetIAPSource(), .label = label, .which = which});
}
