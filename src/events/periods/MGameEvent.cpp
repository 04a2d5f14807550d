/*
 * Turns an event's configured durations into a timer and ties that timer to whatever drives it.
 * With the calendar on, the event joins MCalendar; otherwise it runs its own cycle and
 * MEventSynchronizer wakes it. A visit to the event's own park gets a timer that neither of them
 * adjusts.
 */
#include "events/periods/MGameEvent.h"

#include "engine/scene/Scene.h"
#include "events/periods/ForcedStateEventTimer.h"
#include "events/periods/MCalendar.h"
#include "events/periods/MEventSynchronizer.h"
#include "saves/PrefsManager.h"

using enum ChallengeEventState;

EventTimings GameEventConfig::StateTiming() const {
    EventTimings timings;
    for (const Timing& timing : _timings)
        timings[timing._state] = std::chrono::duration_cast<EventSpan>(std::chrono::duration<double>(timing._time));
    // The announcement is taken out of the inactive time: 86400 seconds inactive with 43200 of
    // starting soon leaves 43200.
    timings[Inactive] -= timings[StartingSoon];
    return timings;
}

std::string GameEventConfig::Fault() const {
    PassedStates named;
    for (const Timing& timing : _timings) {
        // Written as a negation so that a NaN fails too. It comes before StateTiming, which
        // converts the numbers to a span.
        if (!(timing._time >= 0 && timing._time < 1e9)) return "a state lasts for an impossible time";
        named.insert(timing._state);
    }
    // The count finds surplus entries and the set finds a duplicate that hides a missing state.
    if (_timings.size() != AllStatesPassed.size() || named != AllStatesPassed) return "it needs each state once";
    const EventTimings timings = StateTiming();
    static constexpr EventSpan ShortestRound = std::chrono::minutes(1); // who was away for weeks would wait for ever
    if (timings.at(Active) + timings.at(Inactive) + timings.at(StartingSoon) < ShortestRound)
        return "it would begin again all the time";
    // The inactive time is negative here when the announcement is longer than the pause it is
    // taken from.
    return timings.at(Active) > EventSpan(0) && timings.at(Inactive) >= EventSpan(0)
               ? ""
               : "no time is left to be active, or between two events";
}

void MGameEvent::MakeTimer(const Setup& setup, const GameEventConfig& config, const Reactive<bool>& isLookedAt) {
    _dayInterval = config._daysIntervalSinceFirstSessionStart;
    _eventEndChecker = std::make_unique<::EventEndChecker>(isLookedAt, _lifetimeDisposables);
    auto own = std::make_unique<EventTimer>(_needs->mGame, _needs->clock, _needs->prefsManager, setup.keys,
                                            _lifetimeDisposables, *_eventEndChecker, config.StateTiming(), setup.first);
    // The own timer is made even when the calendar is on, because it converts old saves to the
    // keys both timers share. This has to come before the calendar's timer is built, since the
    // base constructor already reads the period.
    if (!setup.oldKey.empty()) own->ConvertSaves(setup.oldKey);
    if (!_needs->mCalendar.IsOn()) {
        _timer = std::move(own);
        return _needs->mEventSynchronizer.AddEvent(*this);
    }
    _timer = std::make_unique<::CalendarTimer>(_needs->mGame, _needs->clock, _needs->prefsManager, setup.keys,
                                               _lifetimeDisposables);
    _needs->mCalendar.AddEvent(*this);
}

void MGameEvent::MakeTimerOfVisit(const EventTimerKeys& keys) {
    _eventEndChecker = std::make_unique<::EventEndChecker>(_isVisited, _lifetimeDisposables);
    _timer = std::make_unique<ForcedStateEventTimer>(_needs->mGame, _needs->clock, _needs->prefsManager, keys,
                                                     _lifetimeDisposables);
}

void MGameEvent::MakeAnnouncer(const ::Announcer::Announced& announced) {
    // Needs the timer, so one of the two methods above must have run.
    _announcer = std::make_unique<::Announcer>(In().container, announced, *_timer);
}

void MGameEvent::OnDestroy() {
    // The announcer was built on the timer, so it goes first. The checker is missing if no timer
    // was ever made.
    _announcer.reset();
    if (_eventEndChecker) _eventEndChecker->Clear();
    _lifetimeDisposables.Clear();
}
