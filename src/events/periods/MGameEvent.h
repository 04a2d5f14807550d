#pragma once
#include <memory>

#include "engine/scene/Component.h"
#include "events/periods/Announcer.h"
#include "events/periods/CalendarConfig.h"
#include "events/periods/CalendarTimer.h"
#include "events/periods/EventEndChecker.h"
#include "events/periods/EventTimer.h"

class MCalendar;
class MEventSynchronizer;

// What the studio sets for every event: its times, for when the calendar is off, and from which day of a player on.
struct GameEventConfig {
    struct Timing {
        ChallengeEventState _state = ChallengeEventState::Undefined;
        double _time = 0; // seconds; the inactive one includes what is "starting soon"
    };
    std::vector<Timing> _timings;
    int _daysIntervalSinceFirstSessionStart = 0;

    EventTimings StateTiming() const;
    std::string Fault() const;
};
BOOST_DESCRIBE_STRUCT(GameEventConfig::Timing, (), (_state, _time))
BOOST_DESCRIBE_STRUCT(GameEventConfig, (), (_timings, _daysIntervalSinceFirstSessionStart))

// A live event, towards those who decide when it may run: the calendar, or without it the synchroniser.
class MGameEvent : public Component {
public:
    virtual ConcreteCalendarEventType Type() const = 0;
    // Once in a park, as soon as the event may run there: wakes the timer, then all that follows it, in a fixed order.
    virtual void InvokeModulesAwake() = 0;
    void OnDestroy() override;

    bool IsSwitchedOn() const { return _timer != nullptr; } // nothing else can be asked otherwise
    IEventTimer& Timer() const { return *_timer; }
    ::Announcer& Announcer() const { return *_announcer; }
    bool IsAnnounced() const { return _announcer != nullptr; } // here: in its own park nobody has to be told
    ::CalendarTimer* CalendarTimer() const { return dynamic_cast<::CalendarTimer*>(_timer.get()); }
    ::EventEndChecker& EndChecker() { return *_eventEndChecker; }
    int DayInterval() const { return _dayInterval; } // days after a player's first one

protected:
    struct Setup {
        EventTimerKeys keys;
        FirstEventTimings first;
        std::string_view oldKey{}; // of the period, before version 2.30
    };
    // Once it is known that the event is switched on. No period ends while the player looks at it in a window.
    void MakeTimer(const Setup& setup, const GameEventConfig& config, const Reactive<bool>& isLookedAt);
    void MakeTimerOfVisit(const EventTimerKeys& keys);           // instead: in its own park no event ends
    void MakeAnnouncer(const ::Announcer::Announced& announced); // after that

    Subscriptions _lifetimeDisposables;

private:
    friend Container;
    struct Needs {
        MCalendar& mCalendar;
        MEventSynchronizer& mEventSynchronizer;
        MGame& mGame;
        const Clock& clock;
        PrefsManager& prefsManager;
    };
    Given<Needs> _needs;
    int _dayInterval = 0;
    const Reactive<bool> _isVisited{true};
    std::unique_ptr<::EventEndChecker> _eventEndChecker;
    std::unique_ptr<IEventTimer> _timer;
    std::unique_ptr<::Announcer> _announcer;
};
