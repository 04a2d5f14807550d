#pragma once
#include <set>

#include "monetisation/purchases/IAPSource.h"
#include "ui/base/Window.h"

class PurchaseEvents;
class Rect;
class ShopIAPButton;

// A window that sells for money. It reports which offers the player has really seen, each once while it is open.
class IapShopWindow : public Window {
public:
    using Super = Window;
    Ref<Rect> _visiblePart; // of its list
    IAPSource _iapSource = IAPSource::shop;

    void Update() override;

protected:
    void OnOpened() override;

private:
    friend Container;
    struct Needs {
        PurchaseEvents& purchaseEvents;
    };
    Given<Needs> _needs;
    std::set<const ShopIAPButton*> _seenOffers;
    int _framesOpen = 0;
};
BOOST_DESCRIBE_STRUCT(IapShopWindow, (), (_visiblePart, _iapSource))
