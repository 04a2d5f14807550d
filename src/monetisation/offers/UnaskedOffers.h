#pragma once
#include "engine/frame/Task.h"
#include "engine/scene/Given.h"
#include "monetisation/offers/OfferEvent.h"

class MUI;
class OfferPause;
class ParkSession;
class QueuedEventsController;
class Scene;

// Offers that open by themselves during play, once the player is at nothing else: no finger that buys meets them. A
// moment that comes too soon after another offer doesn't count: whoever has one asks first.
class UnaskedOffers : public IQueuedEventsHolder {
public:
    bool IsWelcome(QueuedEventType type) const;
    void Add(QueuedEventType type, OfferEvent::Opener open);

private:
    Task<> AddOnceQuiet(std::shared_ptr<IQueuedEvent> offer);

    friend Container;
    struct Needs {
        Scene& scene;
        MUI& mUI;
        const ParkSession& parkSession;
        const OfferPause& offerPause;
        QueuedEventsController& queuedEventsController;
    };
    Given<Needs> _needs;
    bool _isOneComing = false;
};
