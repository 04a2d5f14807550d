#pragma once
#include <map>
#include <set>
#include <vector>

#include "engine/scene/Component.h"
#include "events/periods/CalendarConfig.h"
#include "events/periods/EventPeriod.h"

class Clock;
class GameStats;
class MGame;
class MGameEvent;
class MRemoteConfig;
class PrefsManager;

// Lets the live events take place on the days of the studio's plan, one of each group at a time. A group begins once
// the player has the stars for it.
class MCalendar : public Component {
public:
    static constexpr std::chrono::seconds SoonTiming{120};         // before a player's first event, and between two
    static constexpr std::chrono::seconds ComingSoonTiming{43200}; // before any other

    void Construct(const MRemoteConfig& remotes);
    static constexpr auto Inject = &MCalendar::Construct;
    void Wake() override;
    void OnDestroy() override { _lifetimeDisposable.Clear(); }

    bool IsOn() const { return _isOn; }
    void AddEvent(MGameEvent& event);                                     // while the park is made
    void LockType(CalendarEventsType type) { _lockedTypes.insert(type); } // its events stay as they are in this scene

private:
    using Events = std::vector<MGameEvent*>;
    void InvokeEvents();
    static bool WasThere(const Events& events); // before this visit
    void OnStarAmountReached(CalendarEventsType type);
    void AdjustAllTimers();
    void AdjustTypeTimers(CalendarEventsType type, bool isFirstInvoke);
    MGameEvent* MainEvent(const Events& events) const;
    void AdjustSingleTimer(MGameEvent& event, const MGameEvent* main, bool isInRuntime, bool isFirstInvoke);
    EventPeriod PeriodNow(const MGameEvent& event, const MGameEvent* main) const;
    EventPeriod ExtendActiveEvent(const MGameEvent& event, EventPeriod period) const;
    bool IsOpen(CalendarEventsType type) const;
    LocalInstant Now() const;

    friend Container;
    struct Needs {
        MGame& mGame;
        const GameStats& gameStats;
        const StarAmountProvider& starAmountProvider;
        const Clock& clock;
        PrefsManager& prefsManager;
    };
    Given<Needs> _needs;
    bool _isOn = false;
    CalendarConfigJson _calendarConfigJson;
    std::map<CalendarEventsType, Events> _calendarEvents;
    std::set<CalendarEventsType> _lockedTypes;
    Subscriptions _lifetimeDisposable;
};
BOOST_DESCRIBE_STRUCT(MCalendar, (), ())
