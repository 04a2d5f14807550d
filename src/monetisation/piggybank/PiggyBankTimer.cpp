#include "monetisation/piggybank/PiggyBankTimer.h"

#include <spdlog/spdlog.h>

#include <cmath>

#include "events/periods/EventEndChecker.h"
#include "park/levels/MGame.h"
#include "saves/PrefKey.h"
#include "saves/PrefsManager.h"
#include "saves/Records.h"
#include "saves/time/SavedTimes.h"

static const PrefKey<std::string> TimerKey{"pref_piggy_bank_timer_data"};

namespace {
struct PiggyBankTimerSerializableData {
    int LastStateOrderIndex = 0;
    std::string LastStateDate;
};
BOOST_DESCRIBE_STRUCT(PiggyBankTimerSerializableData, (), (LastStateOrderIndex, LastStateDate))
} // namespace

void PiggyBankTimer::OnAwake() {
    LoadTimerData();
    _lifetimeDisposable.Add(_game.GameResumedAgain.Subscribe(
        [this] { _eventEndChecker.CheckAndInvoke([this] { LoadTimerData(); }, true); }));
    _lifetimeDisposable.Add(_game.GameTicked.Subscribe([this](float) {
        if (_clock.Steps() % Clock::StepsPerSecond == 0) UpdateTime();
    }));
}

double PiggyBankTimer::SecondsSince(Instant moment) const {
    return std::chrono::duration<double>(_clock.Now() - moment).count();
}

void PiggyBankTimer::LoadTimerData() {
    if (!_prefs.HasKey(TimerKey)) return StartFirstly();
    PiggyBankTimerSerializableData saved;
    const bool isRead = LoadRecord(_prefs, TimerKey, saved);
    const auto position = static_cast<std::size_t>(saved.LastStateOrderIndex);
    if (!isRead || position >= StateOrder.size()) {
        spdlog::warn("the piggy bank has lost its place in the week: it begins anew");
        return StartFirstly();
    }
    DefineTimerData(position, SecondsSince(ParseToTime(_clock, saved.LastStateDate)));
}

// From the last midnight on, so that it ends at one too.
void PiggyBankTimer::StartFirstly() { Begin(0, GetThatDay(_clock, _clock.Now())); }

// A clock that was set back counts as time that has passed.
void PiggyBankTimer::DefineTimerData(std::size_t position, double elapsed) {
    elapsed = std::abs(elapsed);
    double round = 0;
    for (std::size_t i = 0; i < StateOrder.size(); ++i) round += GetTiming(i);
    if (elapsed > 2 * round) elapsed = round + std::fmod(elapsed, round); // further rounds change nothing
    while (elapsed > GetTiming(position)) {
        StatePassedOffline.Raise(StateOrder[position]);
        elapsed -= GetTiming(position);
        position = Next(position);
    }
    const auto since = std::chrono::duration_cast<std::chrono::microseconds>(std::chrono::duration<double>(elapsed));
    Begin(position, GetDateSnappedToDay(_clock, _clock.Now() - since));
}

// In one write with what the new state does to the gems in it.
void PiggyBankTimer::Begin(std::size_t position, Instant start) {
    const PrefsManager::Batch together(_prefs);
    _currentStateOrderIndex = position;
    _startedDateTime = start;
    _remainingTime.Set(GetTiming(position) - SecondsSince(start));
    SaveRecord(_prefs, TimerKey,
               PiggyBankTimerSerializableData{static_cast<int>(position), ParseForSaves(_clock, start)});
    _currentState.Set(StateOrder[position]);
}

void PiggyBankTimer::UpdateTime() {
    const double left = GetTiming(_currentStateOrderIndex) - SecondsSince(_startedDateTime);
    _remainingTime.Set(std::max(0., left));
    if (left <= 0 && _eventEndChecker.IsEmpty()) _eventEndChecker.CheckAndInvoke([this] { SwitchToNextState(); }, true);
}

void PiggyBankTimer::SwitchToNextState() { ForceState(Next(_currentStateOrderIndex)); }
void PiggyBankTimer::ForceState(std::size_t position) { Begin(position, GetDateSnappedToDay(_clock, _clock.Now())); }
