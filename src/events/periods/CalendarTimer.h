#pragma once
#include "events/periods/IEventTimer.h"

// An event that the calendar leads: it is told each of its periods, and asks for the next one when that ends.
class CalendarTimer : public IEventTimer {
public:
    Signal<> NewStateRequired; // each second, until there is a later end

    CalendarTimer(MGame& game, const Clock& clock, PrefsManager& prefs, const EventTimerKeys& keys,
                  Subscriptions& lifetime);

    void OnAwake() override;
    void ForceStateForDebug(ChallengeEventState state) override; // for an hour

    // None for a player who has never seen the event.
    const std::optional<EventPeriod>& SavedData() const { return _savedData; }

    // For the calendar. In runtime: during play, and not because somebody comes back.
    void SetSavedData(const EventPeriod& period, bool isInRuntime);
    void Refresh(bool isInRuntime);

private:
    std::optional<EventPeriod> _savedData;
};
