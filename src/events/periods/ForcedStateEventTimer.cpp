#include "events/periods/ForcedStateEventTimer.h"

void ForcedStateEventTimer::OnAwake() {
    const auto period = LoadPeriod(_prefs, _clock, _keys.period);
    const LocalInstant end = period ? period->end : Now();
    ShowRemainingTime(end);
    EachSecond([this, end] { ShowRemainingTime(end); });
    _currentEventState.Set(ChallengeEventState::Active);
}
