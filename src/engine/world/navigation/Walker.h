#pragma once
#include <boost/describe.hpp>
#include <vector>

#include "engine/scene/Component.h"
#include "engine/scene/Math.h"
#include "engine/world/navigation/Navigation.h"

// Walks its object over the ground, round all obstacles. Switched off, it lets others move the object; on again, it
// goes on from where the object then stands.
class Walker : public Component {
public:
    float _speed = 3;         // units a second
    float _acceleration = 15; // units a second, each second
    float _turnSpeed = 600;   // degrees a second

    // Goes as near as it can. Ignored while switched off.
    void SetDestination(Vec3 place);
    void Stop();
    bool HasPath() const { return _nextCorner < _corners.size(); } // false once it has arrived
    float RemainingDistance() const { return _remaining; }         // along the path

    // Whether it turns its object to where it walks.
    void SetSteersRotation(bool on);

    void Wake() override { _bendDistance = _needs->navigation.NextDistance(); }
    void Disable() override;

private:
    friend class Navigation;
    bool Step(float time); // false once it has arrived
    void BeginLeg();
    void Turn(float time);

    friend Container;
    struct Needs {
        Navigation& navigation;
    };
    Given<Needs> _needs;
    Vec3 _position{0};
    Vec3 _direction{0}; // of the current leg, of length 1
    float _legLeft = 0;
    float _remaining = 0;
    float _pace = 0;         // units a second, now
    float _bendDistance = 0; // kept from the inside of bends
    std::size_t _nextCorner = 0;
    std::vector<Vec3> _corners;
    float _heading = 0, _wantedHeading = 0; // degrees round y
    bool _steers = true;
};
BOOST_DESCRIBE_STRUCT(Walker, (), (_speed, _acceleration, _turnSpeed))
