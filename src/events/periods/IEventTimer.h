#pragma once
#include "engine/reactive/Reactive.h"
#include "events/periods/EventPeriod.h"

class MGame;

// Where a timer keeps what it knows. The calendar and an event's own cycle use the same places.
struct EventTimerKeys {
    std::string_view period;
    std::string_view passedStates;
};

// The clock of a live event: in which state it is, and for how long. Who follows it subscribes before it is woken: then
// it tells at once what passed while nobody played.
class IEventTimer {
public:
    Signal<ChallengeEventState> StatePassedOffline; // each that ended while the game was closed or in the background
    Signal<ChallengeEventState, ChallengeEventState> StateUpdatedInOfflineFrom; // before, and now
    Signal<ChallengeEventState, ChallengeEventState> StateUpdatedInRuntime;     // before, and now
    Signal<> NewEventComing;

    IEventTimer(MGame& game, const Clock& clock, PrefsManager& prefs, const EventTimerKeys& keys,
                Subscriptions& lifetime);
    virtual ~IEventTimer() = default;
    virtual void OnAwake() = 0;

    const Reactive<ChallengeEventState>& CurrentEventState() const { return _currentEventState; }
    const Reactive<double>& RemainingTime() const { return _remainingTime; } // seconds until that ends
    double ActiveTiming() const;                                             // seconds that the present state lasts
    double SecondsSinceEnd() const; // of the event that the player took part in last; 0: it takes place
    bool IsStartedOnce() const;
    void ForceOnlyState(ChallengeEventState state) { _currentEventState.Set(state); } // nothing else changes
    virtual void ForceStateForDebug(ChallengeEventState state) = 0;

protected:
    LocalInstant Now() const { return _clock.ToLocal(_clock.Now()); }
    void EachSecond(std::function<void()> update);
    void Save(const EventPeriod& period, const PassedStates& passed);
    void ShowRemainingTime(const EventPeriod& period);
    bool IsClockWrong() const; // surely: then the event stays as it is, and nothing is saved

    MGame& _game;
    const Clock& _clock;
    PrefsManager& _prefs;
    const EventTimerKeys _keys;
    Subscriptions& _lifetime;
    Reactive<ChallengeEventState> _currentEventState;
    Reactive<double> _remainingTime;

private:
    void KeepEnd(const EventPeriod& period);
    std::optional<LocalInstant> _lastEnd;
};
