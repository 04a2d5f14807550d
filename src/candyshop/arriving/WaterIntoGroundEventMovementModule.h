#pragma once
#include "candyshop/arriving/SwimmingVisitorMovementModule.h"

class RunningLevel;

// They swim to a ladder, climb out and wait on dry ground. Afterwards they jump back in.
class WaterIntoGroundEventMovementModule : public SwimmingVisitorMovementModule {
public:
    using Super = SwimmingVisitorMovementModule;
    Ref<Object> _spawnPoint, _climbOutPoint, _topPosition; // where they come from; below and above the ladder
    Ref<Object> _freedPoint;                               // who has come so far on the way back leaves its place free
    float _toTopTime = 1;                                  // seconds on the ladder

    float SpeedMultiplier = 1; // of all that they do here

    void AddVisitorMoveIn(VisitorInfo& visitor, Object& place) override;
    void AddVisitorMoveOut(VisitorInfo& visitor, int place) override;
    void Wake() override;

private:
    void ClimbOut(VisitorInfo& visitor, const Object& place);
    void WalkTo(VisitorInfo& visitor, const Object& place);
    Task<> Leave(VisitorInfo* visitor, int place);
    void JumpIn(VisitorInfo& visitor, int place);
    void SwimAway(VisitorInfo& visitor, int place);
    Tween MoveUpOrDown(VisitorInfo& visitor, Vec3 to, double seconds, Ease ahead, Ease upright) const;

    friend Container;
    struct Needs {
        const RunningLevel& runningLevel;
        Tweens& tweens;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(WaterIntoGroundEventMovementModule, (SwimmingVisitorMovementModule),
                      (_spawnPoint, _climbOutPoint, _topPosition, _freedPoint, _toTopTime))
