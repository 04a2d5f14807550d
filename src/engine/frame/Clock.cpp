#include "engine/frame/Clock.h"

#include <ctime>

void Clock::StartAt(Instant now, std::optional<std::chrono::minutes> zone) {
    _followsMachine = false;
    _start = now;
    _startStep = _steps;
    _zone = zone;
    _shift = {};
}

void Clock::FollowMachine() {
    _followsMachine = true;
    _zone.reset();
}

void Clock::Advance() {
    ++_steps;
    _gameSteps += TimeScale;
    _gameTime = _gameSteps / StepsPerSecond;
    _unscaledTime = static_cast<double>(_steps) / StepsPerSecond;
}

Instant Clock::Now() const {
    if (_followsMachine)
        return std::chrono::time_point_cast<std::chrono::microseconds>(std::chrono::system_clock::now()) + _shift;
    return _start + std::chrono::microseconds((_steps - _startStep) * 1'000'000 / StepsPerSecond) + _shift;
}

std::chrono::seconds Clock::ZoneAt(Instant moment) const {
    if (_zone) return *_zone;
    const std::time_t time = std::chrono::system_clock::to_time_t(moment);
    std::tm local{};
    localtime_r(&time, &local);
    return std::chrono::seconds(local.tm_gmtoff);
}

Instant Clock::FromLocal(LocalInstant local) const {
    const Instant asIfUtc(local.time_since_epoch());
    const Instant guess = asIfUtc - ZoneAt(asIfUtc);
    return asIfUtc - ZoneAt(guess); // the zone may have changed between the two
}
