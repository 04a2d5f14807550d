#pragma once
#include "engine/reactive/Subscription.h"
#include "engine/scene/Given.h"

class Clock;
class Container;
class IAdService;

// When a window may ask the player for money or praise by itself: some time after the last one that did, so that no
// visit of a few minutes brings two, and never soon after an ad. Of those that the player opens, the next one keeps its
// distance, too.
class OfferPause {
public:
    static constexpr double Length = 600, AfterAd = 90; // seconds

    void Construct(IAdService& ads);
    static constexpr auto Inject = &OfferPause::Construct;

    void Begin();                            // such a window closed
    void BeginShort();                       // an ad has, or a window that came by itself to give something
    int Windows() const { return _windows; } // that have, since the game was started
    void End() { _end = _adsEnd = 0; }       // for developers
    bool IsOver() const;
    bool HasAskedLately() const; // an ad alone is soon forgotten

private:
    friend Container;
    struct Needs {
        const Clock& clock;
    };
    Given<Needs> _needs;
    double _end = 0, _adsEnd = 0; // in unscaled time
    int _windows = 0;
    Subscriptions _lifetime;
};
