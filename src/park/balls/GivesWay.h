#pragma once
#include <boost/describe.hpp>

#include "engine/motion/ShownMotion.h"
#include "engine/scene/Component.h"
#include "engine/scene/Math.h"

class Figure;
class ParticleSystem;

// What floats is pushed aside by people who swim by, tilts, and drifts back behind them.
class GivesWay : public Component, public ShownMotion {
public:
    float _leastDistance = 1.1f; // units from its middle to theirs
    float _mostAside = 1.2f;     // units
    Ref<ParticleSystem> _rings;  // spread from it while it is pushed

    void Wake() override;
    void Show(double time) override;

private:
    Vec3 PushFrom(const Figure& swimmer, Vec3 here) const;
    void SpreadRing(double time);

    Vec3 _home{0}, _aside{0}; // among what is around it; in the world
    Quat _homeRotation{1, 0, 0, 0};
    double _lastTime = 0, _nextRing = 0;
};
BOOST_DESCRIBE_STRUCT(GivesWay, (), (_leastDistance, _mostAside, _rings))
