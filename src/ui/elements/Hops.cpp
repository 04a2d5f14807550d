/*
 * Moves the rect up from the home that Wake stored, along two half waves of a sine, then lets it
 * rest until the pause is over.
 */
#include "ui/elements/Hops.h"

#include <cmath>
#include <numbers>

#include "engine/content/ContentKind.h"
#include "engine/frame/Clock.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Rect.h"

static const ContentKind<Hops> hopsKind;

void Hops::Wake() { _home = Owner().Find<Rect>()->AnchoredPosition(); }

// A high one, then a low one.
void Hops::Update() {
    static constexpr float Hop = 0.26f; // seconds
    const float before = std::fmod(_time, _pause);
    _time += _needs->clock.DeltaTime();
    const float now = std::fmod(_time, _pause);
    // Asks the time before this step, so the first step past 0.52 seconds still puts the rect back
    // home.
    if (before > 2 * Hop) return;
    const float height = now > 2 * Hop ? 0 : now < Hop ? _height : _height / 3;
    Owner().Find<Rect>()->SetAnchoredPosition(
        _home + Vec2(0, height * std::abs(std::sin(now / Hop * std::numbers::pi_v<float>))));
}
