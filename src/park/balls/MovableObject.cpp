#include "park/balls/MovableObject.h"

#include <algorithm>
#include <cmath>

#include "engine/content/ContentKind.h"
#include "engine/frame/Clock.h"
#include "engine/scene/Object.h"

static const ContentKind<MovableObject> movableObjectKind;

static constexpr float Still = 0.01f; // units a second

static Vec2 Direction(Vec2 v) {
    const float length = glm::length(v);
    return length > 0.00001f ? v / length : Vec2(0);
}

static Vec2 Flat(Vec3 v) { return {v.x, v.z}; }

void MovableObject::Wake() { _home = Flat(Owner().LocalPosition()); }

void MovableObject::ApplyMove(Vec3 hitPoint) {
    const Vec2 touched = Flat(hitPoint - Owner().Position()) + Vec2(0, _zOffset);
    const auto share = [](float lerp) { return std::clamp(lerp, 0.f, 1.f); };
    _direction = Direction(glm::mix(_direction, -Direction(touched), share(_directionLerp)));
    const float far = share(FlatDistance(Owner().Position(), hitPoint) / _minSpeedDistance);
    _speed += share(_speedLerp) * (std::lerp(_centerSpeed, _sideSpeed, far) - _speed);
}

void MovableObject::Update() {
    if (_speed <= Still) return;
    const float seconds = _needs->clock.DeltaTime();
    _speed = _useDirectDrag ? std::max(_speed - _drag * seconds, 0.f) : _speed * (1 - std::clamp(_drag, 0.f, 1.f));

    Vec3 place = Owner().LocalPosition();
    place += Vec3(_direction.x, 0, _direction.y) * _speed * seconds;
    const Vec2 away = Flat(place) - _home;
    if (glm::length(away) > _reach) {
        const Vec2 edge = Direction(away);
        if (glm::dot(_direction, edge) > 0) _direction = glm::reflect(_direction, edge);
        place = {_home.x + edge.x * _reach, place.y, _home.y + edge.y * _reach};
    }
    Owner().SetLocalPosition(place);
}
