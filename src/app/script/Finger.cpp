#include "app/script/Finger.h"

#include <cmath>

#include "engine/frame/Clock.h"
#include "engine/world/Screen.h"
#include "engine/world/Touches.h"

static constexpr double Step = 1. / Clock::StepsPerSecond;

void Finger::Hold(Vec2 at, double seconds) {
    const Vec2 pixels = at * _screen.Size.Get();
    _touches.Add({0, TouchPhase::Down, pixels});
    _pass(seconds);
    _touches.Add({0, TouchPhase::Up, pixels});
    _pass(2 * Step); // the second lets what it caused begin
}

void Finger::Drag(Vec2 from, Vec2 to, double seconds) {
    const Vec2 size = _screen.Size.Get();
    _touches.Add({0, TouchPhase::Down, from * size});
    _pass(Step);
    const long steps = std::max(1L, std::lround(seconds / Step));
    for (long i = 1; i <= steps; ++i) {
        const float share = static_cast<float>(i) / static_cast<float>(steps);
        _touches.Add({0, TouchPhase::Move, glm::mix(from, to, share) * size});
        _pass(Step);
    }
    _touches.Add({0, TouchPhase::Up, to * size});
    _pass(2 * Step);
}

void Finger::Pinch(float from, float to) {
    const Vec2 size = _screen.Size.Get();
    const auto both = [&](TouchPhase phase, float distance) {
        const Vec2 apart(distance * size.x / 2, 0);
        _touches.Add({0, phase, size / 2.f - apart});
        _touches.Add({1, phase, size / 2.f + apart});
        _pass(Step);
    };
    static constexpr int Steps = Clock::StepsPerSecond / 2;
    both(TouchPhase::Down, from);
    for (int i = 1; i <= Steps; ++i) both(TouchPhase::Move, glm::mix(from, to, static_cast<float>(i) / Steps));
    both(TouchPhase::Up, to);
    _pass(Step);
}

void Finger::Wheel(Vec2 at, float notches) {
    _touches.Add({0, TouchPhase::Wheel, at * _screen.Size.Get(), notches});
    _pass(2 * Step);
}
