#pragma once
#include <chrono>
#include <cstdint>
#include <optional>

using Instant = std::chrono::sys_time<std::chrono::microseconds>;
using LocalInstant = std::chrono::local_time<std::chrono::microseconds>;

// The only source of time. Time is counted in steps, so that a second is sixty steps and not sixty-one.
class Clock {
public:
    static constexpr int StepsPerSecond = 60;

    // Runs without a window start at this moment and go 1/60 s a step; with a window the wall clock is the machine's.
    // Its zone, with summer time, counts where none is given.
    void StartAt(Instant now, std::optional<std::chrono::minutes> zone);
    void FollowMachine();
    void Shift(std::chrono::microseconds by) { _shift += by; }

    void Advance();

    std::int64_t Steps() const { return _steps; }

    // Seconds since the process started. Game time stands still while TimeScale is 0.
    double GameTime() const { return _gameTime; }
    double UnscaledTime() const { return _unscaledTime; }
    float DeltaTime() const { return TimeScale / StepsPerSecond; } // in this step
    static constexpr float UnscaledDeltaTime() { return 1.f / StepsPerSecond; }

    // 0 while a full-screen ad shows or the tap tutorial waits. Never used for the speed of the game.
    float TimeScale = 1;

    Instant Now() const;
    std::chrono::seconds ZoneAt(Instant moment) const; // what local time is ahead of UTC
    LocalInstant ToLocal(Instant moment) const { return LocalInstant(moment.time_since_epoch() + ZoneAt(moment)); }
    Instant FromLocal(LocalInstant local) const;

private:
    std::int64_t _steps = 0;
    double _gameSteps = 0;
    double _gameTime = 0, _unscaledTime = 0; // of this step: many ask
    std::chrono::microseconds _shift{0};
    Instant _start{std::chrono::sys_days{std::chrono::year{2026} / 3 / 5}};
    std::int64_t _startStep = 0;
    std::optional<std::chrono::minutes> _zone = std::chrono::minutes{0}; // empty: the machine's
    bool _followsMachine = false;
};
