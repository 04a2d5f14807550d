#include "park/balls/MovableObject.h"

#include <algorithm>
#include <cmath>

#include "engine/content/ContentKind.h"
#include "engine/frame/Clock.h"
#include "engine/scene/Object.h"
#include "engine/scene/Vectors.h"

static const ContentKind<MovableObject> movableObjectKind;

static constexpr float Still = 0.01f; // units a second

void MovableObject::Wake() { _home = ToXZ(Owner().LocalPosition()); }

void MovableObject::ApplyMove(Vec3 hitPoint) {
    const Vec2 touched = ToXZ(hitPoint - Owner().Position()) + Vec2(0, _zOffset);
    const auto share = [](float lerp) { return std::clamp(lerp, 0.f, 1.f); };
    _direction = SetLength(glm::mix(_direction, -SetLength(touched, 1), share(_directionLerp)), 1);
    const float far = share(FlatDistance(Owner().Position(), hitPoint) / _minSpeedDistance);
    _speed += share(_speedLerp) * (std::lerp(_centerSpeed, _sideSpeed, far) - _speed);
}

void MovableObject::Update() {
    if (_speed <= Still) return;
    const float seconds = _needs->clock.DeltaTime();
    _speed = _useDirectDrag ? std::max(_speed - _drag * seconds, 0.f) : _speed * (1 - std::clamp(_drag, 0.f, 1.f));

    Vec3 place = Owner().LocalPosition();
    place += FromXZ(_direction) * _speed * seconds;
    const Vec2 away = ToXZ(place) - _home;
    if (glm::length(away) > _reach) {
        const Vec2 edge = SetLength(away, 1);
        if (glm::dot(_direction, edge) > 0) _direction = glm::reflect(_direction, edge);
        place = FromXZ(_home + edge * _reach, place.y);
    }
    Owner().SetLocalPosition(place);
}
