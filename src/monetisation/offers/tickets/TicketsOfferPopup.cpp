#include "monetisation/offers/tickets/TicketsOfferPopup.h"

#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "monetisation/purchases/ShopIAPButton.h"

static const ContentKind<TicketsOfferPopup> ticketsOfferPopupKind;

static constexpr std::string_view ProductsBegin = "com.vantrell.splashvale.tickets_offer_"; // then the level

static std::string ProductOf(int level) { return std::string(ProductsBegin) + std::to_string(level); }

std::vector<std::string> TicketsOfferPopup::Products() const {
    std::vector<std::string> all;
    for (int level = 0; level < std::ssize(_ticketsParents); ++level) all.push_back(ProductOf(level));
    return all;
}
bool TicketsOfferPopup::Sells(std::string_view productID) { return productID.starts_with(ProductsBegin); }

void TicketsOfferPopup::SetLevel(int level) {
    for (int i = 0; i < std::ssize(_ticketsParents); ++i)
        _ticketsParents[static_cast<std::size_t>(i)]->SetActive(i == level);
    _buyButton->SetProductID(ProductOf(level));
}
