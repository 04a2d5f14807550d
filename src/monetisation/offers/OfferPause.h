#pragma once
#include <chrono>
#include <string_view>

#include "engine/reactive/Subscription.h"
#include "engine/scene/Given.h"

class Application;
class Clock;
class Container;
class IAdService;
class PrefsManager;

// When a window may ask the player for money or praise by itself: some time after the last one that did, so that no
// visit of a few minutes brings two, never soon after an ad or a lesson, and not while the player arrives. Of those
// that the player opens, the next one keeps its distance, too. Windows for money also keep weeks between them: their
// buttons are there all the time.
class OfferPause {
public:
    static constexpr double Length = 600, AfterAd = 90, AfterLesson = 240, Arrival = 180; // seconds
    static constexpr std::chrono::weeks ToAnother{2}, ToTheSame{4};

    void Construct(IAdService& ads, const Application& application);
    static constexpr auto Inject = &OfferPause::Construct;

    void Begin();                            // such a window closed
    void BeginShort();                       // an ad has, or a window that came by itself to give something
    void BeginAfterLesson();                 // the player tries what it showed
    int Windows() const { return _windows; } // that have, since the game was started
    void End();                              // for developers
    bool IsOver() const;
    bool HasAskedLately() const; // an ad alone is soon forgotten

    bool IsItsDay(std::string_view offer) const;
    void CountDay(std::string_view offer); // it opens by itself

private:
    void Wait(double seconds);

    friend Container;
    struct Needs {
        const Clock& clock;
        PrefsManager& prefsManager;
    };
    Given<Needs> _needs;
    double _end = 0, _shortEnd = 0; // in unscaled time
    int _windows = 0;
    Subscriptions _lifetime;
};
