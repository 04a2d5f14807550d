#pragma once
#include <vector>

#include "monetisation/purchases/ProductName.h"
#include "ui/base/Window.h"

class MNonConsumables;
class OfferContents;
class ProductCatalogue;

// What the ultimate offer holds for this player, as the shop tells it.
class UltimateOfferInfoPopup : public Window {
public:
    using Super = Window;
    std::vector<Ref<Object>> _noAdsElements, _incomeElements;
    Ref<OfferContents> _contents; // what comes with it at once
    ProductName _productID;
    std::vector<Ref<Object>> _elementsToScale; // pop in, one after the other

    WindowType _windowType() const override { return {"UltimateOfferInfoPopup"}; }

private:
    void OnOpened() override;
    void FadeIn() override;
    void SendOpenedEvent() override {}
    void SendClosedEvent() override {}

    friend Container;
    struct Needs {
        const MNonConsumables& mNonConsumables;
        const ProductCatalogue& productCatalogue;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(UltimateOfferInfoPopup, (),
                      (_noAdsElements, _incomeElements, _contents, _productID, _elementsToScale))
