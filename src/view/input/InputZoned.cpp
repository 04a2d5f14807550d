/*
 * Decides whether the fingers drag or pinch the park, by comparing its own count of presses on the
 * zone with the list of all fingers. A finger on a window and one on the park give a count of 1
 * but a list of 2, so neither gesture holds.
 */
#include "view/input/InputZoned.h"

#include <algorithm>

#include "engine/content/Services.h"
#include "ui/base/Window.h"
#include "view/input/Fingers.h"
#include "view/input/UIClickableZone.h"

static const ServiceKind<InputZoned> inputZonedKind;

void InputZoned::Construct(UIClickableZone& zone) {
    _zone.Add(zone.SwitchedOff.Subscribe([this] { Reset(); }));
    _zone.Add(zone.EventPointerDown.Subscribe([this](const PointerEvent&) {
        _clickCount = std::min(_clickCount + 1, _needs->fingers.Count()); // one may have been lifted from a locked zone
    }));
    _zone.Add(
        zone.EventPointerUp.Subscribe([this](const PointerEvent&) { _clickCount = std::max(0, _clickCount - 1); }));
}

void InputZoned::ResetWith(const std::vector<Window*>& windows) {
    for (const Window* window : windows) _windows.Add(window->BaseOpened.Subscribe([this](Window*) { Reset(); }));
}

std::shared_ptr<void> InputZoned::HoldCamera() {
    auto held = _cameraHeld.lock();
    // All holders share one token, kept here only weakly: the camera is free again when the last
    // of them lets go.
    if (!held) _cameraHeld = held = std::make_shared<char>();
    return held;
}

bool InputZoned::IsHolding() const {
    const auto& all = _needs->fingers.All();
    return !IsCameraHeld() && _clickCount == 1 && all.size() == 1 && all.front().phase == Fingers::Phase::Moved;
}

bool InputZoned::IsZooming() const {
    const auto& all = _needs->fingers.All();
    return !IsCameraHeld() && _clickCount == 2 && all.size() >= 2 &&
           (all[0].phase == Fingers::Phase::Moved || all[1].phase == Fingers::Phase::Moved);
}

Vec2 InputZoned::LastActivityPosition() const {
    const auto& all = _needs->fingers.All();
    return all.empty() ? Vec2(0) : all.back().place;
}
