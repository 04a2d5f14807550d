#pragma once
#include <utility>
#include <vector>

#include "engine/scene/Math.h"

enum class TouchPhase { Down, Move, Up, Wheel };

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
    void Add(Touch touch) { _coming.push_back(touch); }
    void BeginStep() { _now = std::exchange(_coming, {}); } // first of all in phase Events
    const std::vector<Touch>& Now() const { return _now; }

private:
    std::vector<Touch> _coming, _now;
};
