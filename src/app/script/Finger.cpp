/*
 * Turns the gestures of a script into touches and lets time pass between them. Press, Move and
 * Lift only add a touch and keep _down up to date; the gestures built on them also call _pass, so
 * that the game gets to answer. Places are kept as parts of the screen and become pixels only as a
 * touch is added.
 */
#include "app/script/Finger.h"

#include <cmath>
#include <stdexcept>

#include "engine/frame/Clock.h"
#include "engine/world/Screen.h"
#include "engine/world/Touches.h"

static constexpr double Step = 1. / Clock::StepsPerSecond;

void Finger::Press(int finger, Vec2 at) {
    // A finger that is down already keeps its old place, and no touch is added.
    if (!_down.emplace(finger, at).second)
        throw std::invalid_argument("finger " + std::to_string(finger) + " is down already");
    _touches.Add({finger, TouchPhase::Down, at * _screen.Size.Get()});
}

void Finger::Move(int finger, Vec2 to) {
    PlaceOf(finger) = to;
    _touches.Add({finger, TouchPhase::Move, to * _screen.Size.Get()});
}

void Finger::Lift(int finger) {
    // The touch ends where the finger was last, so its place is read before it is erased.
    _touches.Add({finger, TouchPhase::Up, PlaceOf(finger) * _screen.Size.Get()});
    _down.erase(finger);
}

Vec2& Finger::PlaceOf(int finger) {
    const auto found = _down.find(finger);
    if (found == _down.end()) throw std::invalid_argument("finger " + std::to_string(finger) + " isn't down");
    return found->second;
}

void Finger::Hold(Vec2 at, double seconds) {
    Press(0, at);
    _pass(seconds);
    Lift(0);
    _pass(2 * Step); // the second lets what it caused begin
}

void Finger::Drag(Vec2 from, Vec2 to, double seconds) {
    Press(0, from);
    _pass(Step);
    // At least one step, so that a drag of 0 seconds still gets to its end. With 4 steps the
    // finger is moved to 25, 50, 75 and 100 percent of the way.
    const long steps = std::max(1L, std::lround(seconds / Step));
    for (long i = 1; i <= steps; ++i) {
        Move(0, glm::mix(from, to, static_cast<float>(i) / static_cast<float>(steps)));
        _pass(Step);
    }
    Lift(0);
    _pass(2 * Step);
}

void Finger::Pinch(float from, float to) {
    static constexpr int Steps = Clock::StepsPerSecond / 2;
    // Both fingers lie at half the height, evenly about the middle: a distance of 0.4 puts them at
    // 0.3 and 0.7.
    const auto beside = [](float distance) { return Vec2(0.5f + distance / 2, 0.5f); };
    Press(0, beside(-from));
    Press(1, beside(from));
    _pass(Step);
    for (int i = 1; i <= Steps; ++i) {
        const float distance = glm::mix(from, to, static_cast<float>(i) / Steps);
        Move(0, beside(-distance));
        Move(1, beside(distance));
        _pass(Step);
    }
    Lift(0);
    Lift(1);
    _pass(2 * Step);
}

void Finger::Wheel(Vec2 at, float notches) {
    // Needs no finger on the screen and leaves none there.
    _touches.Add({0, TouchPhase::Wheel, at * _screen.Size.Get(), notches});
    _pass(2 * Step);
}
