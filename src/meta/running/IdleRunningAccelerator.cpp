/*
 * Drives a runner's speed through a ramp up, a hold and a ramp down. Begin and ForceStop choose
 * the phase and its length, Update spends frame time on it, and Next moves to the following phase.
 * All speeds derive from _t, the blend between walk and full speed, and the distance and time
 * formulas assume the same linear ramps.
 */
#include "meta/running/IdleRunningAccelerator.h"

#include <algorithm>
#include <cmath>

#include "meta/running/IdleRunningConfig.h"

float IdleRunningAccelerator::SpeedMultiplier() const { return 1 + (_config._accelerationMultiplier - 1) * _t; }
float IdleRunningAccelerator::DashSpeed() const { return _speed * _config._accelerationMultiplier; }
// A dash begun at partial speed needs just the rest of the ramp: with 0.5 s and _t at 0.4, that is
// 0.3 s.
float IdleRunningAccelerator::UpDuration() const { return _config._toAccelerationDur * (1 - _t); }

float IdleRunningAccelerator::UpDistance() const {
    // Mean speed times duration, as the ramp is linear. From a walk at speed 4 with multiplier 2
    // and 0.5 s: 1.5 * 4 * 0.5 = 3.
    return (SpeedMultiplier() + _config._accelerationMultiplier) * 0.5f * _speed * UpDuration();
}
float IdleRunningAccelerator::HoldDistance() const { return DashSpeed() * _config._accelerationDuration; }
float IdleRunningAccelerator::DownDistance() const {
    return (_config._accelerationMultiplier + 1) * 0.5f * _speed * _config._fromAccelerationDur;
}

void IdleRunningAccelerator::Accelerate() { Begin(_config._accelerationDuration); }

// Where the way is too short for that, the ending stops the runner.
void IdleRunningAccelerator::AccelerateLastTime(float requiredDistance) {
    // The hold covers what the ramps leave. At speed 4 they take 3 and 7.2, so a way of 26.2
    // leaves 16, or 2 s at speed 8.
    Begin(std::max((requiredDistance - UpDistance() - DownDistance()) / DashSpeed(), 0.f));
}

void IdleRunningAccelerator::Begin(float hold) {
    _phase = Phase::Up;
    _startProgress = _t;
    _holdDuration = hold;
    _isStopped = false;
    _left = _duration = UpDuration();
    _dashDuration = _duration + _holdDuration + _config._fromAccelerationDur;
    Accelerated.Raise();
}

void IdleRunningAccelerator::ForceStop() {
    _phase = Phase::Down;
    _startProgress = _t;
    _isStopped = true;
    // Scaled by _t to keep the usual rate of slowing: from half progress, 1.2 s become 0.6 s.
    _left = _duration = _dashDuration = _t * _config._fromAccelerationDur;
    SlowingDown.Raise();
}

void IdleRunningAccelerator::Dispose() {
    _phase = Phase::Rest;
    _t = 0;
}

void IdleRunningAccelerator::Next() {
    switch (_phase) {
        case Phase::Up:
            _phase = Phase::Hold;
            _t = 1;
            _left = _holdDuration;
            break;
        case Phase::Hold:
            _phase = Phase::Down;
            _startProgress = _t;
            _left = _duration = _config._fromAccelerationDur;
            SlowingDown.Raise();
            break;
        default:
            // Comes before the signal, so a dash that a listener starts there is not wiped out.
            Dispose();
            if (!_isStopped) AccelerationEndedCompletely.Raise();
    }
}

void IdleRunningAccelerator::Update(float deltaTime) {
    // One long frame may cross several phases. A phase of zero length is passed here too, so the
    // division by _duration below never meets 0.
    while (_phase != Phase::Rest && deltaTime >= _left) {
        deltaTime -= _left;
        Next();
    }
    if (_phase == Phase::Rest) return;
    _left -= deltaTime;
    if (_phase == Phase::Hold) return;
    const float target = _phase == Phase::Up ? 1.f : 0.f;
    // Goes by the time left: rising from 0.4 with half of it left gives 1 - 0.6 * 0.5 = 0.7.
    _t = target + (_startProgress - target) * _left / _duration;
}

float IdleRunningAccelerator::GetAccelerationDur() const { return _dashDuration; }

// With this speed at first, which grows by so much a second: the moment at which the way is passed.
static float TimeToPass(float distance, float speed, float acceleration) {
    if (acceleration == 0) return distance / speed;
    // Rounding at the end of a ramp down can push the radicand slightly below 0, which would yield
    // NaN.
    const float then = std::sqrt(std::max(speed * speed + 2 * acceleration * distance, 0.f));
    return (then - speed) / acceleration;
}

float IdleRunningAccelerator::CalculateTimeToPass(float distance) const {
    // Walks through the dash piece by piece, with the hold that Accelerate uses. At speed 4, a
    // distance of 11 takes 0.5 s for the first 3 and 1 s for the other 8.
    const float gain = (_config._accelerationMultiplier - 1) * _speed;
    if (distance <= UpDistance())
        return TimeToPass(distance, _speed * SpeedMultiplier(), gain / _config._toAccelerationDur);
    distance -= UpDistance();
    if (distance <= HoldDistance()) return UpDuration() + distance / DashSpeed();
    distance -= HoldDistance();
    const float before = UpDuration() + _config._accelerationDuration;
    if (distance <= DownDistance())
        return before + TimeToPass(distance, DashSpeed(), -gain / _config._fromAccelerationDur);
    return before + _config._fromAccelerationDur + (distance - DownDistance()) / _speed;
}
