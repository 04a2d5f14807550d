#include "park/balls/GivesWay.h"

#include <algorithm>
#include <cmath>

#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/scene/Scene.h"
#include "engine/world/models/Figure.h"
#include "engine/world/particles/ParticleSystem.h"

static const PictureKind<GivesWay> givesWayKind;

void GivesWay::Wake() {
    _home = Owner().LocalPosition();
    _homeRotation = Owner().LocalRotation();
}

void GivesWay::Show(double time) {
    static constexpr float Quickness = 7, Return = 0.8f; // a second
    static constexpr float Tilt = 8;                     // degrees, half a unit aside and farther
    static constexpr float Back = 0.001f;                // units: near enough to where it was
    const auto passed = static_cast<float>(std::clamp(time - std::exchange(_lastTime, time), 0., 0.25));
    const Vec3 here = Owner().Position();
    Vec3 push(0);
    for (const Figure* swimmer : In().All<Figure>()) push += PushFrom(*swimmer, here);
    if (push == Vec3(0) && _aside == Vec3(0)) return;
    if (push != Vec3(0)) SpreadRing(time);

    _aside = (_aside + push * std::min(Quickness * passed, 1.f)) * std::exp(-Return * passed);
    float far = glm::length(_aside);
    if (far > _mostAside) _aside *= _mostAside / std::exchange(far, _mostAside);
    if (far < Back) _aside = Vec3(0);
    const Quat around = glm::conjugate(Owner().Parent()->Rotation());
    const Vec3 axis = around * Vec3(_aside.z, 0, -_aside.x);
    Owner().SetLocalPosition(_home + around * _aside);
    Owner().SetLocalRotation(
        far < Back ? _homeRotation
                   : glm::angleAxis(glm::radians(Tilt * std::min(2 * far, 1.f)), glm::normalize(axis)) * _homeRotation);
}

void GivesWay::SpreadRing(double time) {
    static constexpr double Often = 0.45;      // seconds
    static constexpr Vec3 OnWater(0, 0.2f, 0); // units: not in it
    if (!_rings || time < _nextRing) return;
    _nextRing = time + Often;
    _rings->ThrowOne(time, Owner().Position() + OnWater, Quat(1, 0, 0, 0));
}

Vec3 GivesWay::PushFrom(const Figure& swimmer, Vec3 here) const {
    static constexpr float AsHigh = 0.8f; // units: people on slides and bridges push nothing
    Vec3 apart = here - swimmer.Owner().Position();
    if (std::abs(std::exchange(apart.y, 0.f)) >= AsHigh) return Vec3(0);
    const float distance = glm::length(apart);
    if (distance >= _leastDistance || swimmer.Owner().FindAbove<GivesWay>() == this) return Vec3(0); // who sits in it
    return (distance > 0.05f ? apart / distance : Vec3(1, 0, 0)) * (_leastDistance - distance);
}
