/*
 * Keeps the stock of one booster kind and the moment when its effect ends. The time left isn't
 * counted down but worked out from the clock at each call, so Duration and Active change without a
 * signal. EndWhenOver compares that with _isRunning to notice the end and tell it once.
 */
#include "economy/boosters/BoosterBase.h"

#include <boost/describe/enum_to_string.hpp>

#include "analytics/events/CandyShopEvents.h"
#include "saves/time/SavedTimes.h"

BoosterBase::BoosterBase(const BoosterConfig& config, const BoosterJson& saved, const Clock& clock,
                         CandyShopEvents& candyShopEvents)
    : _config(config), _clock(clock), _candyShopEvents(candyShopEvents), _type(saved.Type) {
    SetData(saved);
}

void BoosterBase::SetData(const BoosterJson& saved) {
    _amount = saved.Amount;
    _endTime = ParseToTimeAhead(_clock, saved.EndTime);
    _usedAt = saved.UsedAt.empty() ? _endTime : ParseToTime(_clock, saved.UsedAt);
    // Comes after both times, since Active is worked out from them.
    _isRunning = Active();
    if (!_isRunning) _endTime = {};
}

// Many in a row work for days, but none that was used while the clock was far ahead.
float BoosterBase::Duration() const {
    const float left = std::chrono::duration<float>(_endTime - _clock.Now()).count();
    return left > 0 && !IsFromWrongClock(_clock, _usedAt) ? left : -1;
}

void BoosterBase::AddBoosters(int amount) {
    _amount += amount;
    StateChanged.Raise();
}

void BoosterBase::Activate() {
    _candyShopEvents.OnBoosterUsage(boost::describe::enum_to_string(_type, ""));
    --_amount;
    const std::chrono::duration<float> works(_config._duration);
    // A running one is prolonged: 40 s left and a duration of 60 make 100. _usedAt changes only
    // afterwards, or an end time from a wrong clock would pass for a running one and be prolonged
    // too.
    _endTime = (Active() ? _endTime : _clock.Now()) + std::chrono::duration_cast<Instant::duration>(works);
    _usedAt = _clock.Now();
    _isRunning = true;
    StateChanged.Raise();
}

void BoosterBase::EndWhenOver() {
    if (!_isRunning || Active()) return;
    _isRunning = false;
    _endTime = {}; // who sets the clock back doesn't have it again
    StateChanged.Raise();
}

BoosterJson BoosterBase::GetData() const {
    return {_type, ParseForSaves(_clock, _endTime), _amount, ParseForSaves(_clock, _usedAt)};
}
