#pragma once
#include <boost/describe.hpp>
#include <functional>
#include <string>

#include "engine/reactive/Subscription.h"
#include "engine/scene/Component.h"
#include "monetisation/purchases/IAPSource.h"
#include "monetisation/purchases/ProductName.h"
#include "platform/store/IStore.h"

class IAPBlockerPopup;
class IProductCatalogue;
class MIAPManager;
class PurchaseEvents;
class Purchases;

// Makes the button beside it buy a product of the store. Grey until the price is known, and while something that holds
// a part of it, or that it holds, waits for an approval: nobody pays twice for what lasts.
class ScriptedIapButton : public Component {
public:
    ProductName _productID;
    IAPSource _source = IAPSource::shop;
    std::string _sourcePrefix; // of an event: stands before the source in reports
    bool _sendClick = false;   // reports the tap, too

    Signal<StoreProduct> Fetched;   // its price is known
    Signal<StoreProduct> Completed; // the player has it

    void SetProductID(const std::string& productID); // of one that sells now this, now that
    std::string GetIAPSource() const;
    void SwitchIsLocked(bool isLocked) { _isLocked = isLocked; }
    const StoreProduct* Product() const; // none: not known yet
    std::string label = {};              // what the offer is marked with
    std::string which = {};              // see PurchaseOccasion
    Ref<Object> startPoint;              // icons fly from there; none: from the button

    void Enable() override;
    void Disable() override { _enabled.Clear(); }
    void OnDestroy() override { _buying.Clear(); }

private:
    void TryToPurchase();
    void OnFetched();
    bool CanBuy() const;
    bool IsPartlyOrdered() const;

    friend Container;
    struct Needs {
        MIAPManager& mIAPManager;
        const IProductCatalogue& iProductCatalogue;
        Purchases& purchases;
        IAPBlockerPopup& iapBlockerPopup;
        PurchaseEvents& purchaseEvents;
    };
    Given<Needs> _needs;
    bool _isLocked = false, _wasPartlyOrdered = false;
    Subscriptions _enabled, _buying;
};
BOOST_DESCRIBE_STRUCT(ScriptedIapButton, (), (_productID, _source, _sourcePrefix, _sendClick))
