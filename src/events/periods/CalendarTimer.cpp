#include "events/periods/CalendarTimer.h"

#include "park/levels/MGame.h"
#include "saves/PrefsManager.h"

using enum ChallengeEventState;

CalendarTimer::CalendarTimer(MGame& game, const Clock& clock, PrefsManager& prefs, const EventTimerKeys& keys,
                             Subscriptions& lifetime)
    : IEventTimer(game, clock, prefs, keys, lifetime), _savedData(LoadPeriod(prefs, clock, keys.period)) {}

void CalendarTimer::OnAwake() {
    EachSecond([this] {
        if (_savedData) ShowRemainingTime(*_savedData);
        if (_remainingTime.Get() <= 0) NewStateRequired.Raise();
    });
}

void CalendarTimer::SetSavedData(const EventPeriod& period, bool isInRuntime) {
    const PrefsManager::Batch together(_prefs);
    if (!isInRuntime) {
        StateUpdatedInOfflineFrom.Raise(_savedData ? _savedData->state : Undefined, period.state);
        if (!_savedData && period.state == StartingSoon) NewEventComing.Raise();
    }
    _savedData = period;
    Save(period, AllStatesPassed); // an own cycle that takes over follows its table
}

void CalendarTimer::Refresh(bool isInRuntime) {
    const ChallengeEventState before = _currentEventState.Get(), now = _savedData->state;
    ShowRemainingTime(*_savedData);
    _currentEventState.Set(now);
    if (!isInRuntime) return;
    if (now == StartingSoon && before != StartingSoon) NewEventComing.Raise();
    StateUpdatedInRuntime.Raise(before, now);
}

void CalendarTimer::ForceStateForDebug(ChallengeEventState state) {
    const LocalInstant now = Now();
    SetSavedData({now, now + std::chrono::hours(1), state, EventTimerLogic::Calendar, true}, true);
    Refresh(true);
}
