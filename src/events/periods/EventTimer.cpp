#include "events/periods/EventTimer.h"

#include <spdlog/spdlog.h>

#include "events/periods/EventEndChecker.h"
#include "park/levels/MGame.h"
#include "saves/PrefsManager.h"
#include "saves/Records.h"
#include "saves/time/SavedTimes.h"

using namespace std::chrono;
using enum ChallengeEventState;

namespace {
struct ChallengeTimerSavedDataV2_29 {
    std::string _dateTime;
    ChallengeEventState _eventState = Undefined;
};
BOOST_DESCRIBE_STRUCT(ChallengeTimerSavedDataV2_29, (), (_dateTime, _eventState))
} // namespace

static PassedStates With(PassedStates passed, ChallengeEventState state) {
    if (state != StartingSoon) return AllStatesPassed;
    passed.insert(state);
    return passed;
}

EventSpan EventTimer::GetTiming(ChallengeEventState state, const PassedStates& passed) const {
    if (passed.contains(state)) return GetRawTiming(state);
    return state == StartingSoon ? _firstTimings.startingSoon : _firstTimings.longerBy + GetRawTiming(state);
}

void EventTimer::OnAwake() {
    LoadTimerData();
    _lifetime.Add(_game.GameResumedAgain.Subscribe([this] {
        spdlog::info("on resumed {}", _keys.period);
        _eventEndChecker.CheckAndInvoke([this] { LoadTimerData(); }, true);
    }));
    EachSecond([this] { UpdateTime(); });
}

void EventTimer::LoadTimerData() {
    const LocalInstant now = Now();
    const std::optional<EventPeriod> saved = LoadPeriod(_prefs, _clock, _keys.period);
    if (IsClockWrong()) return Show(saved.value_or(EventPeriod{}));
    const PrefsManager::Batch together(_prefs);
    if (!saved) {
        Begin({now, now + _firstTimings.startingSoon, StartingSoon, EventTimerLogic::Own}, {});
        NewEventComing.Raise();
        return StateUpdatedInOfflineFrom.Raise(Undefined, StartingSoon);
    }
    const PassedStates passed = LoadPassedStates(_prefs, _keys.passedStates);
    const bool isOfCalendar = saved->logic == EventTimerLogic::Calendar;
    const bool isStillActive = isOfCalendar && saved->state == Active && saved->Contains(now);
    const bool isAhead = !isOfCalendar && saved->start > now && saved->start <= now + days(1); // else the clock was set
    if (isStillActive || isAhead) {
        Begin(*saved, passed);
    } else {
        const Reached reached = CatchUp(*saved, now - CountedFrom(*saved, passed), passed);
        for (const ChallengeEventState state : reached.passedNow) StatePassedOffline.Raise(state);
        Begin(PeriodOf(reached), reached.passed);
    }
    StateUpdatedInOfflineFrom.Raise(saved->state, _period.state);
}

// From when on the saved state counts.
LocalInstant EventTimer::CountedFrom(const EventPeriod& saved, const PassedStates& passed) const {
    const LocalInstant start = saved.logic == EventTimerLogic::Calendar ? StartBefore(saved) : saved.start;
    return saved.state == StartingSoon || passed.contains(saved.state) ? start : DayStart(start);
}

// When the calendar's state would have begun on the event's own cycle.
LocalInstant EventTimer::StartBefore(const EventPeriod& calendarPeriod) const {
    const LocalInstant today = DayStart(Now());
    const EventSpan startingSoon = GetRawTiming(StartingSoon);
    switch (calendarPeriod.state) {
        case Inactive:
            return today - std::max(EventSpan(0), GetRawTiming(Inactive) + startingSoon - days(1));
        case Active:
            return calendarPeriod.end - GetRawTiming(Active);
        case StartingSoon:
            return today - startingSoon;
        case Undefined:
            break;
    }
    return calendarPeriod.start;
}

// Where the cycle stands now.
EventTimer::Reached EventTimer::CatchUp(const EventPeriod& from, EventSpan elapsed, PassedStates passed) const {
    Reached reached{from.state, std::max(elapsed, EventSpan(0)), std::move(passed), {}};
    bool isCountedAnew = false;
    for (EventSpan timing; reached.elapsed > (timing = GetTiming(reached.state, reached.passed));) {
        reached.elapsed -= timing;
        reached.passedNow.push_back(reached.state);
        reached.passed = With(std::move(reached.passed), reached.state);
        reached.state = NextState(reached.state);
        if (!isCountedAnew && !reached.passed.contains(reached.state)) { // the first active time begins at midnight
            isCountedAnew = true;
            reached.elapsed = std::max(Now() - DayStart(from.start), EventSpan(0));
        }
    }
    return reached;
}

EventPeriod EventTimer::PeriodOf(const Reached& reached) const {
    const LocalInstant began = Now() - reached.elapsed;
    const bool isRecurring = reached.passed.contains(StartingSoon);
    const LocalInstant start = reached.state != StartingSoon ? NearestDayStart(began)
                               : isRecurring ? DayStart(began) + days(1) - GetRawTiming(StartingSoon) // till midnight
                                             : began;
    return {start, start + GetTiming(reached.state, reached.passed), reached.state, EventTimerLogic::Own,
            isRecurring || reached.state == Active};
}

void EventTimer::Begin(const EventPeriod& period, const PassedStates& passed) {
    const PrefsManager::Batch together(_prefs);
    Save(period, passed);
    Show(period);
}

void EventTimer::Show(const EventPeriod& period) {
    _period = period;
    ShowRemainingTime(period);
    _currentEventState.Set(period.state);
}

void EventTimer::UpdateTime() {
    if (_period.state == Undefined) return LoadTimerData(); // once the clock is right
    ShowRemainingTime(_period);
    if (_remainingTime.Get() <= 0 && _eventEndChecker.IsEmpty())
        _eventEndChecker.CheckAndInvoke([this] { SwitchToNextState(); }, true);
}

void EventTimer::SwitchToNextState() {
    const PassedStates passed = With(LoadPassedStates(_prefs, _keys.passedStates), _period.state);
    const ChallengeEventState before = _period.state, state = NextState(before);
    const LocalInstant now = Now(), today = DayStart(now);
    const LocalInstant start = state == StartingSoon    ? today + days(1) - GetRawTiming(StartingSoon)
                               : passed.contains(state) ? NearestDayStart(now)
                                                        : today;
    const PrefsManager::Batch together(_prefs);
    Begin({start, start + GetTiming(state, passed), state, EventTimerLogic::Own, true}, passed);
    if (state == StartingSoon) NewEventComing.Raise();
    StateUpdatedInRuntime.Raise(before, state);
}

void EventTimer::ForceStateForDebug(ChallengeEventState state) {
    const ChallengeEventState before = _period.state;
    const LocalInstant now = Now(), today = DayStart(now), noon = today + hours(12);
    const LocalInstant start = state == StartingSoon && now > noon ? noon : today;
    const PassedStates passed = LoadPassedStates(_prefs, _keys.passedStates);
    const PrefsManager::Batch together(_prefs);
    if (state == StartingSoon) NewEventComing.Raise();
    Begin({start, start + GetTiming(state, passed), state, EventTimerLogic::Own, true}, passed);
    StateUpdatedInRuntime.Raise(before, state);
}

void EventTimer::ConvertSaves(std::string_view oldKey) {
    ChallengeTimerSavedDataV2_29 old;
    if (!_prefs.HasKey(oldKey)) return;
    const PrefsManager::Batch together(_prefs);
    if (LoadRecord(_prefs, oldKey, old) && old._eventState != Undefined) {
        const PassedStates passed = LoadPassedStates(_prefs, _keys.passedStates);
        const bool isDayKept = old._eventState == StartingSoon || passed.contains(old._eventState);
        const LocalInstant saved = _clock.ToLocal(ParseToTimeAhead(_clock, old._dateTime));
        const LocalInstant start = isDayKept ? saved : DayStart(saved);
        SavePeriod(_prefs, _clock, _keys.period,
                   {start, start + GetTiming(old._eventState, passed), old._eventState, EventTimerLogic::Own,
                    old._eventState == Active || passed.contains(StartingSoon)});
    }
    _prefs.DeleteKey(oldKey);
}
