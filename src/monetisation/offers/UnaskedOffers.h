#pragma once
#include <map>

#include "engine/frame/Task.h"
#include "engine/scene/Given.h"
#include "monetisation/offers/OfferEvent.h"

class OfferPause;
class QueuedEventsController;
class Scene;

// Offers that open by themselves during play. Each waits until nothing else wants the screen, and until the player was
// left in peace for some time.
class UnaskedOffers : public IQueuedEventsHolder {
public:
    void Add(QueuedEventType type, OfferEvent::Opener open); // nothing when one of the kind waits already
    bool IsWaiting(QueuedEventType type) const;

private:
    Task<> AddLater(QueuedEventType type);
    void AddNow(QueuedEventType type);

    friend Container;
    struct Needs {
        Scene& scene;
        BaseUI& baseUI;
        const OfferPause& offerPause;
        QueuedEventsController& queuedEventsController;
    };
    Given<Needs> _needs;
    std::map<std::string_view, OfferEvent::Opener> _waiting; // by the name of their kind
};
