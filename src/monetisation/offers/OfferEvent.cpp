#include "monetisation/offers/OfferEvent.h"

#include "monetisation/offers/BoughtLoot.h"

void OfferEvent::Play() {
    const Opener open = _eventData; // ending the event empties it
    open([this] { WhenLootIsGone(_ui, _lifetimeDisposables, [this] { InvokeEnded(); }); });
}
