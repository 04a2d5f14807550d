/*
 * Brings up the game's offers on demand, without waiting for their usual moment. Some are services
 * taken from the park's container, while the daily and ticket offers are found as components below
 * the scene's root.
 */
#include "candyshop/offer/CandyDailyOffer.h"
#include "developer/DebugAction.h"
#include "economy/boost/IncomeBoostOffer.h"
#include "engine/scene/Scene.h"
#include "monetisation/offers/daily/DailyOffer.h"
#include "monetisation/offers/starterpack/StarterPackController.h"
#include "monetisation/offers/tickets/TicketsOffer.h"

static void AddIncomeOffer(Container& park) {
    auto& offer = park.Get<IncomeBoostOffer>();
    // Adds one default span to the offer's time, so repeated presses ask for more each time.
    offer.IncrementOfferTime(offer.DefaultOfferTime());
}

// Serves both daily offers, which need only share a BeginToday method. A scene without the offer
// is left as it is.
template <class Offer>
static void EnableOffer(Container& park) {
    if (auto* offer = park.Get<Scene>().Root().FindBelow<Offer>()) offer->BeginToday();
}

static void ActivateStarterPack(Container& park) { park.Get<StarterPackController>().OpenWithAnnounce(); }

// The level goes to OfferPack unchanged, and the page states no range for it.
static void TicketOffer(Container& park, int level) {
    park.Get<Scene>().Root().FindBelow<TicketsOffer>()->OfferPack(level);
}

static const DebugPage offersPage("Offers/Skills", {
                                                       {"AddIncomeOffer", AddIncomeOffer},
                                                       {"EnableDailyOffer", EnableOffer<DailyOffer>},
                                                       {"EnableCandyDailyOffer", EnableOffer<CandyDailyOffer>},
                                                       {"ActivateStarterPack", ActivateStarterPack},
                                                       {"TicketOffer", TicketOffer},
                                                   });
