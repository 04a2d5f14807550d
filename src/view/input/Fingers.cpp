/*
 * Turns the touches of each step into a list of fingers with phases. Step first drops those that
 * ended in the step before and settles the phases, then Take applies the touches in order, so an
 * ended finger stays visible for one step.
 */
#include "view/input/Fingers.h"

#include <algorithm>

#include "engine/content/Services.h"
#include "engine/scene/Scene.h"

static const ServiceKind<Fingers> fingersKind;

void Fingers::Construct(Scene& scene) {
    scene.phases.Add(::Phase::Events, [this] { Step(); });
}

bool Fingers::DoesAnyStay() const {
    return std::ranges::any_of(_all, [](const Finger& finger) { return finger.phase != Phase::Ended; });
}

void Fingers::Step() {
    const std::size_t ended = std::erase_if(_all, [](const Finger& f) { return f.phase == Phase::Ended; });
    for (Finger& finger : _all)
        if (finger.phase == Phase::Began || ended > 0) finger.phase = Phase::Stationary;
    // Late lifts go first: a new touch with the same id then finds the old finger ended and gets
    // an entry of its own.
    for (const Touch& touch : std::exchange(_late, {})) Take(touch);
    for (const Touch& touch : _needs->touches.Now()) Take(touch);
}

void Fingers::Take(const Touch& touch) {
    if (touch.phase == TouchPhase::Wheel) return;
    const auto known = std::find_if(_all.begin(), _all.end(),
                                    [&](const Finger& f) { return f.id == touch.finger && f.phase != Phase::Ended; });
    if (touch.phase == TouchPhase::Down) {
        if (known != _all.end()) return;
        for (Finger& finger : _all)
            if (finger.phase == Phase::Moved) finger.phase = Phase::Stationary;
        _all.push_back({touch.finger, Phase::Began, touch.place});
        return;
    }
    if (known == _all.end()) return;
    if (touch.phase == TouchPhase::Up || touch.phase == TouchPhase::Cancelled) {
        // Ending it now would hide its Began, so the lift waits for the next step.
        if (known->phase == Phase::Began) return _late.push_back(touch);
        known->phase = Phase::Ended;
    } else if (known->phase != Phase::Began && known->place != touch.place) {
        known->phase = Phase::Moved;
    }
    // A finger that has just begun follows the touch too, but keeps its phase.
    known->place = touch.place;
}
