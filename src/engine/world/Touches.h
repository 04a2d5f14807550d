#pragma once
#include <map>
#include <utility>
#include <vector>

#include "engine/scene/Math.h"

enum class TouchPhase {
    Down,
    Move,
    Up,
    Wheel,
    Cancelled // the finger is gone, and it was no tap: something has taken the screen
};

inline constexpr double DoubleTap = 0.4; // seconds from press to press: quicker taps go on from each other

struct Touch {
    int finger; // 0 is the first, and the mouse
    TouchPhase phase;
    Vec2 place;      // pixels from the lower left corner of the screen
    float wheel = 0; // notches of a mouse wheel, away from the player is positive
};

// Touch input: what fingers did since the last step. The window or a script adds, the interface and the park read; both
// see the same touches, so that a script plays as a finger does.
class Touches {
public:
    void Add(Touch touch) {
        if (touch.phase != TouchPhase::Wheel) {
            if (touch.phase != TouchPhase::Down && !_down.contains(touch.finger)) return; // it was cancelled
            _down[touch.finger] = touch.place;
            if (touch.phase == TouchPhase::Up) _down.erase(touch.finger);
        }
        _coming.push_back(touch);
    }
    void CancelAll() { // each counts again once it is put down anew
        for (const auto& [finger, place] : std::exchange(_down, {}))
            _coming.push_back({finger, TouchPhase::Cancelled, place});
    }
    void BeginStep() { _now = std::exchange(_coming, {}); } // first of all in phase Events
    const std::vector<Touch>& Now() const { return _now; }

private:
    std::vector<Touch> _coming, _now;
    std::map<int, Vec2> _down; // where each finger is
};
