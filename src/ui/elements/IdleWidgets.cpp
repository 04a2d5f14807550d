/*
 * Small idle motions, each worked out afresh from a time and a stored rest pose, so that errors
 * don't add up. TurnAround and Swing read the clock's running time; the others count their own
 * from Enable. Wake has to store the rest pose before the first Update moves anything.
 */
#include "ui/elements/IdleWidgets.h"

#include <cmath>
#include <numbers>

#include "engine/content/ContentKind.h"
#include "engine/frame/Clock.h"
#include "engine/frame/Random.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Graphic.h"
#include "engine/widgets/Rect.h"

static const ContentKind<AlphaTweener> alphaTweenerKind;
static const ContentKind<Hops> hopsKind;
static const ContentKind<MoveAround> moveAroundKind;
static const ContentKind<Swing> swingKind;
static const ContentKind<TurnAround> turnAroundKind;

static constexpr float Quarter = std::numbers::pi_v<float> / 2;

void AlphaTweener::Update() {
    _time += _needs->clock.DeltaTime();
    // The quarter turn starts the sine at its top, so at time 0 the part is 1 and the alpha is
    // _maxAlpha.
    const float part = (std::sin(_time * _speed + Quarter) + 1) / 2;
    Owner().Find<Graphic>()->_tint.a = std::lerp(_minAlpha, _maxAlpha, part);
}

void TurnAround::Update() {
    // Reduced to one turn as a double, because a float would lose the fine steps as the time
    // grows.
    const double degrees = static_cast<double>(_speed) * _needs->clock.UnscaledTime();
    Owner().SetLocalRotation(Turned({0, 0, static_cast<float>(std::fmod(degrees, 360))}));
}

void Swing::Wake() {
    _rest = Owner().LocalRotation();
    _ownSpeed = _speed + _needs->random.Range("Swing", -_speedSpread, _speedSpread);
}

void Swing::Update() {
    const double way = _needs->clock.GameTime() * static_cast<double>(_ownSpeed);
    Owner().SetLocalRotation(_rest * Turned({0, 0, _angle * static_cast<float>(std::sin(way))}));
}

void MoveAround::Bake() { _defaultPosition = Owner().Find<Rect>()->AnchoredPosition(); }

void MoveAround::Enable() {
    _time = 0;
    _offset = _randomize ? _needs->random.Range("Sway", 0, 4 * Quarter) : 0;
    Pose();
}

void MoveAround::Update() {
    Pose();
    _time += _needs->clock.DeltaTime();
}

void MoveAround::Pose() {
    const float way = _movementSpeed * _time + _offset;
    // Sideways it runs a quarter turn ahead, which makes the path an ellipse. Without an offset it
    // starts at full sideways distance, not at its place.
    const Vec2 moved(std::sin(way + Quarter) * _movementAmountX, std::sin(way) * _movementAmountY);
    Owner().Find<Rect>()->SetAnchoredPosition(_defaultPosition - moved);
    Owner().SetLocalRotation(Turned({0, 0, _rotationAngle * std::sin(_rotationSpeed * _time + _offset)}));
}

void Hops::Wake() { _home = Owner().Find<Rect>()->AnchoredPosition(); }

// A high one, then a low one.
void Hops::Update() {
    static constexpr float Hop = 0.26f; // seconds
    _time += _needs->clock.DeltaTime();
    const float now = std::fmod(_time, _pause);
    // By default 26 units for the first 0.26 seconds, about 8.7 for the next, then still.
    const float height = now < Hop ? _height : now < 2 * Hop ? _height / 3 : 0;
    Owner().Find<Rect>()->SetAnchoredPosition(_home + Vec2(0, height * std::abs(std::sin(now / Hop * 2 * Quarter))));
}
