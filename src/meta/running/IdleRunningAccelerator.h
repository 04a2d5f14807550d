#pragma once
#include "engine/reactive/Signal.h"

class IdleRunningConfig;

// How a dash moves the runner: up to full speed, on for a while, and back to a walk. One that begins during another
// goes on from the speed that the runner has.
class IdleRunningAccelerator {
public:
    // `speed` is the walk's, in units a second.
    IdleRunningAccelerator(const IdleRunningConfig& config, float speed) : _config(config), _speed(speed) {}

    Signal<> Accelerated, SlowingDown;
    Signal<> AccelerationEndedCompletely;

    void Accelerate();
    void AccelerateLastTime(float requiredDistance); // the dash that comes to rest there
    void ForceStop();                                // slows down at once; that one doesn't end completely
    void Dispose();                                  // stands still at once
    void Update(float deltaTime);

    void SetSpeed(float speed) { _speed = speed; } // of another stage
    float DashProgress() const { return _t; }      // 0: a walk, 1: full speed
    float SpeedMultiplier() const;                 // now

    float GetAccelerationDur() const; // seconds of the dash that began last, from end to end
    float GetPassedDistance() const { return UpDistance() + HoldDistance() + DownDistance(); } // of one that begins now
    float CalculateTimeToPass(float distance) const; // seconds, for who begins a dash now

private:
    enum class Phase { Rest, Up, Hold, Down };
    void Begin(float hold);
    void Next();
    float UpDuration() const;
    float DashSpeed() const;
    float UpDistance() const;
    float HoldDistance() const;
    float DownDistance() const;

    const IdleRunningConfig& _config;
    float _speed, _t = 0;
    Phase _phase = Phase::Rest;
    float _left = 0, _holdDuration = 0;      // seconds; the former of the phase
    float _startProgress = 0, _duration = 0; // of a change of speed
    float _dashDuration = 0;
    bool _isStopped = false;
};
