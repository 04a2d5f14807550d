#pragma once
#include <boost/describe.hpp>

#include "engine/scene/Component.h"
#include "park/walking/PathMovementParameters.h"

class ParkSession;
class Tweens;
class VisitorInfo;
struct LevelStats;

// Takes over visitors in a pool from which a cannon shoots them on. Until the cannon is built they climb out and leave.
class SlideCannonTransporter : public Component {
public:
    PathMovementParameters _ladderPath, _toCannonPath;
    float _speed = 1, _toCannonSpeed = 1; // units a second on each

    void ProcessVisitor(VisitorInfo& visitor);

private:
    void CannonLockedRoutine(VisitorInfo& visitor);
    Task<> CannonUnlockedRoutine(VisitorInfo* visitor);
    void SwimOn(VisitorInfo& visitor);
    Task<> AwaitVisitorLeaveWater(VisitorInfo* visitor);

    friend Container;
    struct Needs {
        const LevelStats& levelStats;
        const ParkSession& parkSession;
        Tweens& tweens;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(SlideCannonTransporter, (), (_ladderPath, _toCannonPath, _speed, _toCannonSpeed))
