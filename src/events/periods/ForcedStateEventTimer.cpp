/*
 * Loads the saved period once and sets the countdown before the state, so followers of the state
 * read a current time.
 */
#include "events/periods/ForcedStateEventTimer.h"

void ForcedStateEventTimer::OnAwake() {
    const EventPeriod period = LoadPeriod(_prefs, _clock, _keys.period).value_or(EventPeriod{});
    ShowRemainingTime(period);
    EachSecond([this, period] { ShowRemainingTime(period); });
    _currentEventState.Set(ChallengeEventState::Active);
}
