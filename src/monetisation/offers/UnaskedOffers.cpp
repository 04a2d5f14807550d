#include "monetisation/offers/UnaskedOffers.h"

#include "engine/content/Services.h"
#include "monetisation/offers/OfferPause.h"
#include "ui/queue/QueuedEventsController.h"

static const ServiceKind<UnaskedOffers> unaskedOffersKind;

bool UnaskedOffers::IsWelcome(QueuedEventType type) const {
    return _needs->offerPause.IsOver() && !_needs->queuedEventsController.HoldsEvent(type);
}

void UnaskedOffers::Add(QueuedEventType type, OfferEvent::Opener open) {
    const auto openUnlessAnotherWasFaster = [this, open = std::move(open)](const std::function<void()>& onFinished) {
        _needs->offerPause.IsOver() ? open(onFinished) : onFinished();
    };
    _needs->queuedEventsController.AddEvent(
        std::make_shared<OfferEvent>(*this, type, _needs->baseUI, openUnlessAnotherWasFaster));
}
