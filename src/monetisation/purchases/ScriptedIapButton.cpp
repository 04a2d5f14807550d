#include "monetisation/purchases/ScriptedIapButton.h"

#include <boost/describe/enum_to_string.hpp>

#include "analytics/MAnalytics.h"
#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/MustBeMeant.h"
#include "monetisation/purchases/IAPBlockerPopup.h"
#include "monetisation/purchases/MIAPManager.h"
#include "monetisation/purchases/Purchases.h"

static const ContentKind<ScriptedIapButton> scriptedIapButtonKind;

void ScriptedIapButton::Enable() {
    MustBeMeant::Of(*this);
    _enabled.Add(Owner().Find<Button>()->Clicked.Subscribe([this] { TryToPurchase(); }));
    _enabled.Add(_needs->mIAPManager.ProductFetched.Subscribe([this](const StoreProduct& product) {
        if (product.id == _productID) OnFetched();
    }));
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
    const StoreProduct* product = Product();
    Owner().Find<Button>()->SetInteractable(product && product->isAvailable);
    if (product) Fetched.Raise(*product);
}

void ScriptedIapButton::TryToPurchase() {
    const StoreProduct* product = Product();
    if (!product || !product->isAvailable || _isLocked) return;
    if (_sendClick) _needs->mAnalytics.OnIAPInteraction(GetIAPSource(), "Click", _productID);
    _needs->mAnalytics.OnIAPInteraction(GetIAPSource(), "Buy", _productID);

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
