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

    void Construct(const LevelStats& levelStats, const ParkSession& session, Tweens& tweens);
    static constexpr auto Inject = &SlideCannonTransporter::Construct;

    void ProcessVisitor(VisitorInfo& visitor);

private:
    void CannonLockedRoutine(VisitorInfo& visitor);
    Task<> CannonUnlockedRoutine(VisitorInfo* visitor);
    void SwimOn(VisitorInfo& visitor);
    Task<> AwaitVisitorLeaveWater(VisitorInfo* visitor);

    const LevelStats* _levelStats = nullptr;
    const ParkSession* _session = nullptr;
    Tweens* _tweens = nullptr;
};
BOOST_DESCRIBE_STRUCT(SlideCannonTransporter, (), (_ladderPath, _toCannonPath, _speed, _toCannonSpeed))
