#include "developer/DebugAction.h"
#include "economy/boost/IncomeBoostOffer.h"

static void AddIncomeOffer(Container& park) {
    auto& offer = park.Get<IncomeBoostOffer>();
    offer.IncrementOfferTime(offer.DefaultOfferTime());
}

static const DebugPage offersPage("Offers/Skills", {{"AddIncomeOffer", AddIncomeOffer}});
