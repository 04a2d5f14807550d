#include "events/periods/IEventTimer.h"

#include <algorithm>

#include "park/levels/MGame.h"
#include "saves/PrefsManager.h"

static double InSeconds(EventSpan span) { return std::chrono::duration<double>(span).count(); }

bool IEventTimer::IsStartedOnce() const { return _prefs.HasKey(_keys.period); }

double IEventTimer::ActiveTiming() const {
    const auto period = LoadPeriod(_prefs, _clock, _keys.period);
    return period ? InSeconds(period->end - period->start) : 0;
}

void IEventTimer::EachSecond(std::function<void()> update) {
    _lifetime.Add(_game.GameTicked.Subscribe([this, update = std::move(update)](float) {
        if (_clock.Steps() % Clock::StepsPerSecond == 0) update();
    }));
}

void IEventTimer::ShowRemainingTime(LocalInstant end) { _remainingTime.Set(std::max(0., InSeconds(end - Now()))); }
