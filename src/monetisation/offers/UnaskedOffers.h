#pragma once
#include "engine/scene/Given.h"
#include "monetisation/offers/OfferEvent.h"

class OfferPause;
class QueuedEventsController;

// Offers that open by themselves during play, at a moment that suits them and once nothing else wants the screen. A
// moment that comes too soon after another offer doesn't count: whoever has one asks first.
class UnaskedOffers : public IQueuedEventsHolder {
public:
    bool IsWelcome(QueuedEventType type) const;
    void Add(QueuedEventType type, OfferEvent::Opener open);

private:
    friend Container;
    struct Needs {
        BaseUI& baseUI;
        const OfferPause& offerPause;
        QueuedEventsController& queuedEventsController;
    };
    Given<Needs> _needs;
};
