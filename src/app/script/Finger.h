#pragma once
#include <functional>

#include "engine/scene/Math.h"

class Screen;
class Touches;

// A finger that a script moves, or the mouse. Places go from 0, the lower left corner of the screen, to 1.
class Finger {
public:
    Finger(const Screen& screen, Touches& touches, std::function<void(double seconds)> pass)
        : _screen(screen), _touches(touches), _pass(std::move(pass)) {}

    void Hold(Vec2 at, double seconds);
    void Tap(Vec2 at) { Hold(at, 0.05); }
    void Drag(Vec2 from, Vec2 to, double seconds);
    void Pinch(float from, float to); // the distance of two fingers, in widths of the screen
    void Wheel(Vec2 at, float notches);

private:
    const Screen& _screen;
    Touches& _touches;
    std::function<void(double seconds)> _pass;
};
