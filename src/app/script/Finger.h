#pragma once
#include <functional>
#include <map>

#include "engine/scene/Math.h"

class Screen;
class Touches;

// The fingers that a script moves, or the mouse. Places go from 0, the lower left corner of the screen, to 1.
class Finger {
public:
    Finger(const Screen& screen, Touches& touches, std::function<void(double seconds)> pass)
        : _screen(screen), _touches(touches), _pass(std::move(pass)) {}

    // The first one.
    void Hold(Vec2 at, double seconds);
    void Tap(Vec2 at) { Hold(at, 0.05); }
    void Drag(Vec2 from, Vec2 to, double seconds);
    void Wheel(Vec2 at, float notches);

    void Pinch(float from, float to); // the distance of two fingers, in widths of the screen

    // Any of them, by its number; nothing answers before time passes.
    void Press(int finger, Vec2 at);
    void Move(int finger, Vec2 to);
    void Lift(int finger);

private:
    Vec2& PlaceOf(int finger); // throws when it isn't on the screen

    const Screen& _screen;
    Touches& _touches;
    std::function<void(double seconds)> _pass;
    std::map<int, Vec2> _down; // where each is
};
