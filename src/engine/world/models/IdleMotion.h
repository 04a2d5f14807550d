#pragma once
#include <boost/describe.hpp>

#include "engine/motion/ShownMotion.h"
#include "engine/scene/Component.h"
#include "engine/scene/Math.h"

class BezierPath;

// Keeps a thing moving that nobody touches: a wheel turns, a duck bobs on the water.
class IdleMotion : public Component, public ShownMotion {
public:
    Vec3 _spin{0};           // degrees a second
    Vec3 _sway{0};           // degrees, to both sides
    Vec3 _drift{0};          // units, to both sides
    Vec3 _stretch{0};        // as part of its size: longest as it leans to a side, shortest between, like jelly
    float _period = 4;       // seconds from one side to the other and back
    Ref<BezierPath> _path;   // instead: along it, so many seconds each time, then again from its start
    bool _beginsNow = false; // at the start of that path when it is first seen, not anywhere on it

    void Wake() override;
    void Show(double time) override;

private:
    Vec3 _home{0};
    Quat _homeRotation{1, 0, 0, 0};
    Vec3 _homeScale{1};
    float _phase = 0; // not all at once
    bool _hasBegun = false;
};
BOOST_DESCRIBE_STRUCT(IdleMotion, (), (_spin, _sway, _drift, _stretch, _period, _path, _beginsNow))
