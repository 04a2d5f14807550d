#pragma once
#include "engine/frame/Task.h"
#include "engine/scene/Given.h"
#include "monetisation/offers/OfferEvent.h"

class Clock;
class Fingers;
class MUI;
class OfferPause;
class ParkSession;
class QueuedEventsController;
class QuietMoment;
class Scene;
class UIClickableZone;
class WidgetTouches;
class Window;

// Windows that ask for money or praise by themselves during play. They come once the player has been at nothing else
// for a while, not even with a finger, and the pause is over: nobody who buys meets them, and nobody who has just seen
// an ad. A moment that comes too soon after another such window doesn't count: whoever has one asks first.
class UnaskedOffers : public IQueuedEventsHolder {
public:
    static constexpr double Quiet = 20; // seconds

    bool IsWelcome(QueuedEventType type) const;
    struct Manners {
        const Window* window = nullptr; // who opens that meanwhile isn't asked again
        double delay = 0;               // seconds that follow a good moment: it must still be one then
        bool isForMoney = true;         // then it also waits for its day
    };
    void Add(QueuedEventType type, OfferEvent::Opener open, Manners manners);
    Task<> GoodMoment(double delay = 0); // for who doesn't come by Add

private:
    Task<> KeepFingersOff() const;
    Task<> AddAtGoodMoment(QueuedEventType type, OfferEvent::Opener open, Manners manners);

    friend Container;
    struct Needs {
        Scene& scene;
        const Clock& clock;
        const Fingers& fingers;
        MUI& mUI;
        const ParkSession& parkSession;
        OfferPause& offerPause;
        QueuedEventsController& queuedEventsController;
        const QuietMoment& quietMoment;
        UIClickableZone& uIClickableZone;
        WidgetTouches& widgetTouches;
    };
    Given<Needs> _needs;
    bool _isOneComing = false;
};
