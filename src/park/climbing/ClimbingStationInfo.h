#pragma once
#include "core/systems/BaseInfo.h"
#include "engine/scene/Object.h"

class BezierPath;
class StationInfo;

// A way up a wall, on which visitors climb and come down again.
class ClimbingStationInfo : public BaseInfo<ClimbingStationInfo> {
public:
    Ref<Object> StandPoint;                // at the foot of the wall, its back to it
    Ref<BezierPath> Path;                  // from the foot to the top
    float EmployeeWalkDistance = 0.6f;     // units to each side, to and fro below who climbs
    Vec2 MinMaxTimeIntervals{5, 15};       // seconds of a service, from the shortest to the longest,
    Vec2 MinMaxAnimationSpeed{1.5f, 0.5f}; // and how fast a visitor moves hands and feet in them

    ::StationInfo* StationInfo = nullptr;
    Ref<Object> Attendant;  // the employee at its foot
    Vec3 AttendedFrom{0};   // where that one stood
    double AttendBegan = 0; // game time
    Ref<Object> Climber;    // the visitor on the wall
    double ClimbBegan = 0;  // game time
    double ClimbTime = 0;   // seconds up, and as many down

    void Construct();
    static constexpr auto Inject = &ClimbingStationInfo::Construct;
};
BOOST_DESCRIBE_STRUCT(ClimbingStationInfo, (),
                      (StandPoint, Path, EmployeeWalkDistance, MinMaxTimeIntervals, MinMaxAnimationSpeed))
