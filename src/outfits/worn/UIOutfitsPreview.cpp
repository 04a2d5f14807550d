/*
 * Turns an object of the diorama with the finger and brings it back after release. Touches merely
 * note positions; Update does the turning, once a step, and Rotate adds each turn to
 * _accumulatedAngle, which both the limit and the way back rely on.
 */
#include "outfits/worn/UIOutfitsPreview.h"

#include <algorithm>
#include <cmath>

#include "engine/content/ContentKind.h"
#include "engine/frame/Clock.h"
#include "engine/widgets/Diorama.h"
#include "engine/world/Screen.h"

static const ContentKind<UIOutfitsPreview> uiOutfitsPreviewKind;

void UIOutfitsPreview::Press(const Touch& touch) {
    _pressed = true;
    // Both are set, so that the first step after a press sees no movement and the object doesn't
    // jump to the finger.
    _mousePosition = _previousMousePosition = touch.place.x;
}
void UIOutfitsPreview::Drag(const Touch& touch) { _mousePosition = touch.place.x; }
void UIOutfitsPreview::Release(const Touch&, bool) { _pressed = false; }

float UIOutfitsPreview::GetAngleDelta(float pixels) const {
    const float turned = _angleLimit == 0 ? 0 : std::min(std::abs(_accumulatedAngle) / _angleLimit, 1.f);
    // With a sensitivity of 180, a screen 1000 pixels wide and a curve value of 1, a drag of 100
    // pixels to the right gives -18 degrees, before the clamp.
    const float angle = _angleDeltaCurve.At(turned) * -pixels * _sensitivity / _needs->screen.Size.Get().x;
    return std::clamp(angle, -_maxAngleDelta, _maxAngleDelta);
}

void UIOutfitsPreview::Rotate(float degrees) {
    Object& preview = *Owner().Find<Diorama>()->FindPath(_preview);
    preview.SetLocalRotation(preview.LocalRotation() * Turned({0, degrees, 0}));
    _accumulatedAngle += degrees;
}

void UIOutfitsPreview::Update() {
    if (_locked) return;
    if (_pressed)
        Rotate(GetAngleDelta(_mousePosition - std::exchange(_previousMousePosition, _mousePosition)));
    else
        Rotate(-_accumulatedAngle * _autoRotationSpeed / Clock::StepsPerSecond);
}
