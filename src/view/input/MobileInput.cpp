/*
 * Turns the fingers on the screen into the questions that a game asks of its input: pressed,
 * released, moving, zooming. The answers are worked out from the fingers at each call; the one
 * thing kept between calls is the cached distance of two fingers. Construct has to come first, as
 * its pointers are followed unchecked.
 */
#include "view/input/MobileInput.h"

#include <algorithm>
#include <cmath>

#include "engine/world/Screen.h"
#include "view/input/Fingers.h"

void MobileInput::Construct(const Fingers& fingers, const Screen& screen) {
    _fingers = &fingers;
    _screen = &screen;
}

static bool Any(const Fingers& fingers, Fingers::Phase phase) {
    return std::any_of(fingers.All().begin(), fingers.All().end(),
                       [&](const Fingers::Finger& f) { return f.phase == phase; });
}
static bool IsFirst(const Fingers& fingers, Fingers::Phase phase) {
    return fingers.Count() > 0 && fingers.All().front().phase == phase;
}

int MobileInput::TouchCount() const { return _fingers->Count(); }
bool MobileInput::IsPressed() const { return IsFirst(*_fingers, Fingers::Phase::Began); }
bool MobileInput::IsUpped() const { return IsFirst(*_fingers, Fingers::Phase::Ended); }
bool MobileInput::IsMoving() const { return Any(*_fingers, Fingers::Phase::Moved); }
bool MobileInput::IsStartedZooming() const { return TouchCount() == 2 && Any(*_fingers, Fingers::Phase::Began); }
bool MobileInput::IsSpecialAction() const {
    return TouchCount() == 4 && _fingers->All()[3].phase == Fingers::Phase::Began;
}

Vec3 MobileInput::LastActivityPosition() const {
    if (TouchCount() == 0) return Vec3(0);
    for (const Fingers::Finger& finger : _fingers->All())
        if (finger.phase == Fingers::Phase::Began) return Vec3(finger.place, 0);
    return Vec3(_fingers->All().back().place, 0);
}

// Asking clears the cached value, so the end of a zoom is told once.
bool MobileInput::IsEndedZooming() {
    if (TouchCount() > 1 || std::abs(_cachedZoomValue) <= 0.001f) return false;
    _cachedZoomValue = 0;
    return true;
}

float MobileInput::Distance() const {
    if (TouchCount() < 2) return 0;
    // Each axis is divided by its own size: on 1000 by 2000 pixels, fingers (300, 800) apart give
    // (0.3, 0.4), hence 0.5.
    return glm::length((_fingers->All()[0].place - _fingers->All()[1].place) / _screen->Size.Get());
}
