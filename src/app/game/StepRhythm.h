#pragma once
#include <algorithm>
#include <chrono>

// The frame rate: when a window's steps are due, 60 a second, and when there is time for a picture between them.
class StepRhythm {
public:
    using Time = std::chrono::steady_clock::time_point;

    explicit StepRhythm(Time now) : _due(now), _lastDrawn(now) {}

    int stepsAPicture = 1; // fewer pictures do where nobody looks closely

    // After each step: false while the game has to catch up, but for a picture now and then.
    bool HasTimeToDraw(Time now) {
        _due += StepTime;
        return (++_undrawn >= stepsAPicture && now < _due) || now - _lastDrawn > MostBehind;
    }
    void EndDrawing(Time now) {
        _lastDrawn = now;
        _undrawn = 0;
    }

    Time NextStep(Time now) { return _due = std::max(_due, now - MostBehind); }

private:
    static constexpr auto StepTime =
        std::chrono::duration_cast<std::chrono::steady_clock::duration>(std::chrono::seconds(1)) / 60;
    static constexpr std::chrono::milliseconds MostBehind{250}; // what is missed beyond this never happens

    Time _due, _lastDrawn;
    int _undrawn = 0; // steps
};
