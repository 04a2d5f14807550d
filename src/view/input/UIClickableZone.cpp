/*
 * Passes the touches that no window took on as presses, moves and releases, and holds these back
 * while a lock is kept. Take runs in the events phase and notes the finger and its place, from
 * which Update raises a move at each step.
 */
#include "view/input/UIClickableZone.h"

#include "engine/content/Services.h"
#include "view/input/Fingers.h"

static const ServiceKind<UIClickableZone> uIClickableZoneKind;

// Asks for the fingers although it doesn't need them: they follow the touches before anybody hears of one.
void UIClickableZone::Construct(PhaseList& phases, const Fingers&, const WidgetTouches& touches) {
    phases.Add(Phase::Events, [this, &touches] {
        if (IsActive()) Take(touches.NotTaken());
    });
}

void UIClickableZone::Disable() {
    _downed = false;
    SwitchedOff.Raise();
}

// All callers share one lock, held here only weakly: the last of them to let go unlocks the zone.
std::shared_ptr<void> UIClickableZone::Lock() {
    auto lock = _lock.lock();
    if (!lock) _lock = lock = std::make_shared<char>();
    return lock;
}

void UIClickableZone::Take(const std::vector<ParkTouch>& notTakenByWindows) {
    for (const ParkTouch& touch : notTakenByWindows) {
        if (touch.phase == TouchPhase::Wheel) {
            if (IsUnlocked()) WheelTurned.Raise(touch.wheel);
            continue;
        }
        if (touch.phase == TouchPhase::Cancelled) {
            Disable();
            continue;
        }
        if (touch.phase == TouchPhase::Down) _finger = touch.finger;
        if (touch.finger == _finger) _position = touch.place;
        if (touch.phase == TouchPhase::Down) OnPointerDown({.position = touch.place, .pressed = touch.pressed});
        if (touch.phase != TouchPhase::Up) continue;
        // OnPointerUp clears _downed whichever finger rises. When finger 1 lifts after finger 2
        // has pressed, the press of 2 goes on, so the flag is put back below.
        const bool isOtherDown = _downed && touch.finger != _finger;
        OnPointerUp({.position = touch.place, .isPinch = touch.isPinch});
        _downed = _downed || isOtherDown;
    }
}

void UIClickableZone::OnPointerDown(const PointerEvent& event) {
    if (!IsUnlocked()) return;
    EventPointerDown.Raise(event);
    _downed = true;
    _previousPosition = event.position;
}

void UIClickableZone::OnPointerUp(const PointerEvent& event) {
    if (!IsUnlocked()) return;
    EventPointerUp.Raise(event);
    _downed = false;
}

void UIClickableZone::Update() {
    if (!_downed || !IsUnlocked()) return;
    // The exchange stores the new position and returns the old: from (10, 10) to (13, 14) the
    // delta is (3, 4).
    EventPointerMoved.Raise({.position = _position, .delta = _position - std::exchange(_previousPosition, _position)});
}
