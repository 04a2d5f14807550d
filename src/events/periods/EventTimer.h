#pragma once
#include "events/periods/IEventTimer.h"

class EventEndChecker;

// How an event begins for a new player, before it follows its table.
struct FirstEventTimings {
    EventSpan startingSoon;     // from the moment on at which the event is there
    std::chrono::days longerBy; // the first active time, which counts from that day's midnight
};

// The countdown of an event on its own cycle, for the time without the calendar: from its table of durations it knows
// by itself when each state ends, whatever happened meanwhile. Active and inactive times begin at midnight.
class EventTimer : public IEventTimer {
public:
    EventTimer(MGame& game, const Clock& clock, PrefsManager& prefs, const EventTimerKeys& keys,
               Subscriptions& lifetime, EventEndChecker& eventEndChecker, EventTimings timings,
               FirstEventTimings firstTimings)
        : IEventTimer(game, clock, prefs, keys, lifetime),
          _eventEndChecker(eventEndChecker),
          _timings(std::move(timings)),
          _firstTimings(firstTimings) {}

    // Before it is woken: takes over the period as game versions up to 2.29 kept it.
    void ConvertSaves(std::string_view oldKey);

    void OnAwake() override;
    void ForceStateForDebug(ChallengeEventState state) override;

private:
    struct Reached {
        ChallengeEventState state;
        EventSpan elapsed; // since it began
        PassedStates passed;
        std::vector<ChallengeEventState> passedNow;
    };
    Reached CatchUp(const EventPeriod& from, EventSpan elapsed, PassedStates passed) const;
    EventPeriod PeriodOf(const Reached& reached) const;
    EventSpan GetRawTiming(ChallengeEventState state) const { return _timings.at(state); }
    EventSpan GetTiming(ChallengeEventState state, const PassedStates& passed) const;
    LocalInstant StartBefore(const EventPeriod& calendarPeriod) const;
    LocalInstant CountedFrom(const EventPeriod& saved, const PassedStates& passed) const;

    void LoadTimerData();
    void UpdateTime();
    void SwitchToNextState();
    void Begin(const EventPeriod& period, const PassedStates& passed);
    void Show(const EventPeriod& period);

    EventEndChecker& _eventEndChecker;
    const EventTimings _timings;
    const FirstEventTimings _firstTimings;
    EventPeriod _period;
};
