#pragma once
#include "core/systems/BaseInfo.h"
#include "engine/scene/Object.h"

class BezierPath;
class ParticleSystem;
class StationInfo;

// A broom on which visitors fly without an employee, who only brings it back.
class BroomStationInfo : public BaseInfo<BroomStationInfo> {
public:
    Ref<Object> Broom;
    Ref<BezierPath> FlyPath;
    Ref<Object> BroomDefaultSpot; // where the next visitor mounts it
    Ref<Object> BroomLeftSpot;    // where the last one left it
    Ref<ParticleSystem> Trail;

    ::StationInfo* StationInfo = nullptr;

    void Construct();
    static constexpr auto Inject = &BroomStationInfo::Construct;

    void AttachBroom(Object& holder) const;
};
BOOST_DESCRIBE_STRUCT(BroomStationInfo, (), (Broom, FlyPath, BroomDefaultSpot, BroomLeftSpot, Trail))
