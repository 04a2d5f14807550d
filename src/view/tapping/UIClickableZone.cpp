/*
 * Raises a press or a release for the touches handed to Take, and between the two a move at each
 * Update, with the place read from the fingers.
 */
#include "view/tapping/UIClickableZone.h"

#include "view/input/Fingers.h"

void UIClickableZone::Take(const std::vector<Touch>& notTakenByWindows) {
    for (const Touch& touch : notTakenByWindows) {
        if (touch.phase == TouchPhase::Down) OnPointerDown({touch.place});
        if (touch.phase == TouchPhase::Up) OnPointerUp({touch.place});
    }
}

void UIClickableZone::OnPointerDown(const PointerEvent& event) {
    if (!IsUnlocked) return;
    EventPointerDown.Raise(event);
    _downed = true;
    // The first move is measured from the press, not from where an earlier one ended.
    _previousPosition = event.position;
}

void UIClickableZone::OnPointerUp(const PointerEvent& event) {
    if (!IsUnlocked) return;
    EventPointerUp.Raise(event);
    _downed = false;
}

void UIClickableZone::Update() {
    if (!_downed || !IsUnlocked) return;
    const Vec2 position = _fingers->Pointer();
    EventPointerMoved.Raise({position, position - std::exchange(_previousPosition, position)});
}
