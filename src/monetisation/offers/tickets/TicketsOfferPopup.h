#pragma once
#include "monetisation/offers/OfferWindow.h"

// A pack of tickets.
class TicketsOfferPopup : public OfferWindow {
public:
    using Super = OfferWindow;
    std::vector<Ref<Object>> _ticketsParents; // a picture for each pack

    void SetLevel(int level); // which pack; before it opens
    static bool Sells(std::string_view productID);
    std::vector<std::string> Products() const override; // one for each picture
    Needed NeededIn() const override { return Needed::Nothing; }

    WindowType _windowType() const override { return {"TicketsOfferPopup"}; }

private:
    void SendOpenedEvent() override {}
    void SendClosedEvent() override {}
};
BOOST_DESCRIBE_STRUCT(TicketsOfferPopup, (OfferWindow), (_ticketsParents))
