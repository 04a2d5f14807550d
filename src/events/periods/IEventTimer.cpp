/*
 * Holds what the timers of live events share: the saved period, the countdown to its end and a
 * once-a-second update. A derived timer passes its period to Save and ShowRemainingTime, while the
 * end of the last active period stays in memory for SecondsSinceEnd.
 */
#include "events/periods/IEventTimer.h"

#include <algorithm>

#include "park/levels/MGame.h"
#include "saves/PrefsManager.h"
#include "saves/time/FirstStart.h"

static double InSeconds(EventSpan span) { return std::chrono::duration<double>(span).count(); }

IEventTimer::IEventTimer(MGame& game, const Clock& clock, PrefsManager& prefs, const EventTimerKeys& keys,
                         Subscriptions& lifetime)
    : _game(game), _clock(clock), _prefs(prefs), _keys(keys), _lifetime(lifetime) {
    // An active period from an earlier visit counts at once, before the timer is woken.
    if (const auto period = LoadPeriod(prefs, clock, keys.period)) KeepEnd(*period);
}

bool IEventTimer::IsStartedOnce() const { return _prefs.HasKey(_keys.period); }

double IEventTimer::ActiveTiming() const {
    const auto period = LoadPeriod(_prefs, _clock, _keys.period);
    return period ? InSeconds(period->end - period->start) : 0;
}

void IEventTimer::EachSecond(std::function<void()> update) {
    _lifetime.Add(_game.GameTicked.Subscribe([this, update = std::move(update)](float) {
        // Ticks are filtered by the clock's step count, so the update runs only on steps that
        // complete a whole second.
        if (_clock.Steps() % Clock::StepsPerSecond == 0) update();
    }));
}

void IEventTimer::Save(const EventPeriod& period, const PassedStates& passed) {
    // Period and passed states belong together, so they are written in one batch.
    const PrefsManager::Batch together(_prefs);
    KeepEnd(period);
    SavePeriod(_prefs, _clock, _keys.period, period);
    SavePassedStates(_prefs, _keys.passedStates, passed);
}

void IEventTimer::KeepEnd(const EventPeriod& period) {
    if (period.state == ChallengeEventState::Active) _lastEnd = period.end;
}

// An end still ahead gives a negative span, which becomes 0, as does having no active period at
// all.
double IEventTimer::SecondsSinceEnd() const { return _lastEnd ? std::max(0., InSeconds(Now() - *_lastEnd)) : 0; }

bool IEventTimer::IsClockWrong() const { return IsClockBeforeFirstStart(_prefs, _clock); }

void IEventTimer::ShowRemainingTime(const EventPeriod& period) {
    // With a wrong clock the countdown stands at the full length: a period of 120 seconds shows
    // 120.
    const LocalInstant now = IsClockWrong() ? period.start : Now();
    _remainingTime.Set(std::max(0., InSeconds(period.end - now)));
}
