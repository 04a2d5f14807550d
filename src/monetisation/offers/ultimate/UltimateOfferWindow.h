#pragma once
#include "engine/widgets/Rect.h"
#include "monetisation/offers/OfferWindow.h"

class MIAPManager;
class MNonConsumables;
class ProductCatalogue;
class UltimateOfferController;

class UltimateOfferWindow : public OfferWindow {
public:
    using Super = OfferWindow;
    std::vector<Ref<Object>> _noAdsElements, _permanentIncomeElements; // what tells of these parts
    Ref<Rect> _frame;
    float _fullHeight = 0,
          _elementHeight = 0; // units, of the frame and of what it shrinks by for each that isn't there

    std::vector<std::string> Products() const override;
    WindowType _windowType() const override { return {"UltimateOfferWindow"}; }

private:
    void OnOpened() override;
    void ShowVariant() const;
    float TimesAsMuchOneByOne(const std::string& product) const; // what its parts cost, beside its price

    friend Container;
    struct Needs {
        const UltimateOfferController& ultimateOfferController;
        const MNonConsumables& mNonConsumables;
        const MIAPManager& mIAPManager;
        const ProductCatalogue& productCatalogue;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(UltimateOfferWindow, (OfferWindow),
                      (_noAdsElements, _permanentIncomeElements, _frame, _fullHeight, _elementHeight))
