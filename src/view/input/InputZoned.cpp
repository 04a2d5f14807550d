#include "view/input/InputZoned.h"

#include <algorithm>

#include "engine/world/Screen.h"
#include "ui/base/Window.h"
#include "view/input/Fingers.h"
#include "view/input/MobileInput.h"

void InputZoned::Construct(MobileInput& inputSystem, const Fingers& fingers, const Screen& screen) {
    _inputSystem = &inputSystem;
    _fingers = &fingers;
    _screen = &screen;
}

void InputZoned::SetZone(UIClickableZone& zone) {
    _zone.Clear();
    _zone.Add(zone.EventPointerDown.Subscribe([this](const PointerEvent&) {
        ++_clickCount;
        Pressed.Raise();
    }));
    _zone.Add(zone.EventPointerUp.Subscribe([this](const PointerEvent&) {
        _clickCount = std::max(0, _clickCount - 1);
        Upped.Raise();
    }));
}

void InputZoned::ResetWith(const std::vector<Window*>& windows) {
    for (const Window* window : windows)
        for (const auto* moment : {&window->BaseOpened, &window->Closed})
            _windows.Add(moment->Subscribe([this](Window*) { Reset(); }));
}

void InputZoned::Reset() {
    _clickCount = 0;
    _inputSystem->Reset();
}

Vec2 InputZoned::GetViewportPosition() const { return Vec2(LastActivityPosition()) / _screen->Size.Get(); }

bool InputZoned::IsFirstMoving() const {
    return _fingers->Count() > 0 && _fingers->All().front().phase == Fingers::Phase::Moved;
}

bool InputZoned::IsHolding() const { return _clickCount == 1 && _inputSystem->IsHolding() && IsFirstMoving(); }
bool InputZoned::IsPressed() const {
    return (_clickCount == 1 && _inputSystem->IsPressed()) || (_fingers->Count() == 1 && !IsFirstMoving());
}
Vec3 InputZoned::LastActivityPosition() const { return _inputSystem->LastActivityPosition(); }
bool InputZoned::IsUpped() const { return _inputSystem->IsUpped() && _clickCount == 0; }
bool InputZoned::IsSpecialAction() const { return _inputSystem->IsSpecialAction(); }
float InputZoned::CurrentZoomValue() const { return _inputSystem->CurrentZoomValue(); }
bool InputZoned::IsStartedZooming() const { return _clickCount == 2 && _inputSystem->IsStartedZooming(); }
bool InputZoned::IsZooming() const {
    const auto& all = _fingers->All();
    return _clickCount == 2 && all.size() >= 2 &&
           (all[0].phase == Fingers::Phase::Moved || all[1].phase == Fingers::Phase::Moved);
}
bool InputZoned::IsEndedZooming() {
    return _inputSystem->IsEndedZooming() || _clickCount < 2 || (_fingers->Count() > 0 && !IsFirstMoving());
}
bool InputZoned::IsMoving() const { return _inputSystem->IsMoving() && _clickCount == 1; }
int InputZoned::TouchCount() const { return std::min(_clickCount, _inputSystem->TouchCount()); }
void InputZoned::CacheZoomValue() { _inputSystem->CacheZoomValue(); }
