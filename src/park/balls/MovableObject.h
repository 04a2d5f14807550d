#pragma once
#include <boost/describe.hpp>

#include "engine/scene/Component.h"
#include "engine/scene/Math.h"

class Clock;

// Drifts over the water, away from the finger, and turns back at the edge of its reach.
class MovableObject : public Component {
public:
    float _centerSpeed = 0.6f, _sideSpeed = 2.4f; // units a second, touched in its middle and far from it
    float _minSpeedDistance = 0.8f;               // from its middle that counts as far
    float _directionLerp = 0.5f, _speedLerp = 0.3f;
    float _drag = 0.02f;         // of its speed, each step; or units a second, each second
    bool _useDirectDrag = false; // the latter
    float _zOffset = 0;          // of the touch
    float _reach = 0.8f;         // units from where it began

    void Wake() override;
    void Update() override;

    void ApplyMove(Vec3 hitPoint);

private:
    friend Container;
    struct Needs {
        const Clock& clock;
    };
    Given<Needs> _needs;
    Vec2 _home{0}, _direction{0};
    float _speed = 0;
};
BOOST_DESCRIBE_STRUCT(MovableObject, (),
                      (_centerSpeed, _sideSpeed, _minSpeedDistance, _directionLerp, _speedLerp, _drag, _useDirectDrag,
                       _zOffset, _reach))
