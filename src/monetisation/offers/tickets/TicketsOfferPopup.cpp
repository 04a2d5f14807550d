#include "monetisation/offers/tickets/TicketsOfferPopup.h"

#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "monetisation/purchases/ShopIAPButton.h"

static const ContentKind<TicketsOfferPopup> ticketsOfferPopupKind;

static constexpr std::string_view Products = "com.vantrell.splashvale.tickets_offer_"; // then the level

bool TicketsOfferPopup::Sells(std::string_view productID) { return productID.starts_with(Products); }

void TicketsOfferPopup::SetLevel(int level) {
    for (int i = 0; i < std::ssize(_ticketsParents); ++i)
        _ticketsParents[static_cast<std::size_t>(i)]->SetActive(i == level);
    _buyButton->SetProductID(std::string(Products) + std::to_string(level));
}
