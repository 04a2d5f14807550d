#pragma once
#include <array>

#include "engine/frame/Clock.h"
#include "engine/reactive/Reactive.h"
#include "monetisation/piggybank/PiggyBankConfig.h"

class EventEndChecker;
class MGame;
class PrefsManager;

// Lets the piggy bank come and go by whole days, also while nobody plays.
class PiggyBankTimer {
public:
    static constexpr double DayToSeconds = 86400;
    static constexpr std::array StateOrder{PiggyBankState::Standard, PiggyBankState::Inactive, PiggyBankState::Premium,
                                           PiggyBankState::Inactive};

    Signal<PiggyBankState> StatePassedOffline; // ended while the game was closed or in the background

    PiggyBankTimer(MGame& game, const Clock& clock, PrefsManager& prefs, const PiggyBankSerializableConfig& config,
                   EventEndChecker& eventEndChecker)
        : _game(game), _clock(clock), _prefs(prefs), _config(config), _eventEndChecker(eventEndChecker) {}
    void OnAwake();

    const Reactive<PiggyBankState>& CurrentState() const { return _currentState; }
    const Reactive<double>& RemainingTime() const { return _remainingTime; } // seconds
    bool IsActive() const {
        return _currentState.Get() == PiggyBankState::Standard || _currentState.Get() == PiggyBankState::Premium;
    }
    void ForceState(std::size_t position); // in StateOrder; from today on
    void ForceOnlyState(PiggyBankState state) { _currentState.Set(state); }

private:
    void LoadTimerData();
    void StartFirstly();
    void DefineTimerData(std::size_t position, double elapsed);
    void UpdateTime();
    void SwitchToNextState();
    void Begin(std::size_t position, Instant start);
    double GetTiming(std::size_t position) const { return _config.DaysOf(StateOrder[position]) * DayToSeconds; }
    double SecondsSince(Instant moment) const;
    static std::size_t Next(std::size_t position) { return (position + 1) % StateOrder.size(); }

    MGame& _game;
    const Clock& _clock;
    PrefsManager& _prefs;
    const PiggyBankSerializableConfig& _config;
    EventEndChecker& _eventEndChecker;
    Reactive<PiggyBankState> _currentState{PiggyBankState::None};
    Reactive<double> _remainingTime;
    std::size_t _currentStateOrderIndex = 0;
    Instant _startedDateTime{};
    Subscriptions _lifetimeDisposable;
};
