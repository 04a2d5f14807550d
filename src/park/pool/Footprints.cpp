#include "park/pool/Footprints.h"

#include <utility>

#include "engine/content/Services.h"
#include "engine/frame/Clock.h"
#include "engine/scene/Object.h"
#include "engine/world/particles/ParticleSystem.h"

static const ServiceKind<Footprints> footprintsKind;

void Footprints::Construct() {
    _particles = Owner().Find<ParticleSystem>();
    _dryingTime = static_cast<double>(_particles->LongestLifetime());
}

void Footprints::Leave(const Object& walker, Foot foot) {
    const double now = _needs->clock.GameTime(), dry = now - _dryingTime;
    while (!_unseen.empty() && _unseen.front().left < dry) _unseen.pop_front();
    const Quat turned = walker.Rotation();
    const Vec3 away = _rightFoot * Vec3(foot == Foot::Right ? 1 : -1, 1, 1);
    _unseen.push_back({now, walker.Position() + turned * away, turned});
}

void Footprints::Show(double) {
    for (const Print& print : std::exchange(_unseen, {})) _particles->ThrowOne(print.left, print.place, print.turned);
}
