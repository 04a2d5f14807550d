/*
 * Leans its object towards the first finger, and eases it back upright when there is none.
 */
#include "meta/deck/TiltsWithFinger.h"

#include <algorithm>

#include "engine/content/ContentKind.h"
#include "engine/frame/Clock.h"
#include "engine/widgets/Rect.h"
#include "view/input/Fingers.h"

static const ContentKind<TiltsWithFinger> tiltsWithFingerKind;

void TiltsWithFinger::Disable() {
    _lean = Vec2(0);
    Owner().SetLocalRotation({1, 0, 0, 0});
}

void TiltsWithFinger::Update() {
    Vec2 towards(0);
    if (const auto& fingers = _needs->fingers.All(); !fingers.empty())
        towards = glm::clamp((fingers.front().place - Owner().Find<Rect>()->MiddleOnScreen()) / _reach, -1.f, 1.f);
    if (towards == _lean) return;
    // Capped at 1, so a long frame ends on the target and doesn't swing past it.
    _lean = glm::mix(_lean, towards, std::min(_quickness * _needs->clock.DeltaTime(), 1.f));
    // Easing alone may never quite arrive; the snap lets the check above end the work.
    if (glm::length(_lean - towards) < 0.002f) _lean = towards;
    Owner().SetLocalRotation(Turned({_degrees.x * _lean.y, _degrees.y * _lean.x, -_degrees.z * _lean.x}));
}
