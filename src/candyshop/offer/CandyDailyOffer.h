#pragma once
#include "monetisation/offers/daily/DailyOffer.h"
#include "monetisation/offers/daily/DailyOfferPopup.h"

// The offer of the day in the candy park: it holds the event's box.
class CandyOfferPopup : public DailyOfferPopup {
public:
    using Super = DailyOfferPopup;
    std::vector<std::string> Products() const override { return {"com.vantrell.splashvale.candy_offer"}; }
};
BOOST_DESCRIBE_STRUCT(CandyOfferPopup, (DailyOfferPopup), ())

class CandyDailyOffer : public DailyOffer {
public:
    using Super = DailyOffer;

private:
    const SavedAs& Saved() const override;
    DailyOfferPopup& Popup() const override;

    friend Container;
    struct Needs {
        const MUI& mUI;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(CandyDailyOffer, (DailyOffer), ())
