#pragma once
#include "monetisation/offers/OfferWindow.h"

class MNonConsumables;
class UltimateOfferController;

class UltimateOfferWindow : public OfferWindow {
public:
    using Super = OfferWindow;
    std::vector<Ref<Object>> _noAdsElements, _permanentIncomeElements; // what tells of these parts

    WindowType _windowType() const override { return {"UltimateOfferWindow"}; }

private:
    void OnOpened() override;
    void ShowVariant() const;

    friend Container;
    struct Needs {
        const UltimateOfferController& ultimateOfferController;
        const MNonConsumables& mNonConsumables;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(UltimateOfferWindow, (OfferWindow), (_noAdsElements, _permanentIncomeElements))
