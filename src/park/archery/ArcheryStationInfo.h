#pragma once
#include <vector>

#include "core/pool/PooledBehaviour.h"
#include "core/systems/BaseInfo.h"
#include "engine/content/Templates.h"
#include "engine/scene/Object.h"

class LimitedUsesStationInfo;
class MPool;
class StationInfo;

// A target at which visitors shoot. The arrows stay in it until it is cleaned.
class ArcheryStationInfo : public BaseInfo<ArcheryStationInfo> {
public:
    TemplateOf<PooledBehaviour> Arrow; // its tip at its place, the shaft below
    Ref<Object> TargetCenter;          // its y leads out of the target
    float TargetRadius = 0.5f;
    Object* Bow = nullptr; // a pointer: it goes home with the last visitor, and the pool empties every Ref to that
    Ref<Object> Target;    // what shakes when it is hit

    ::LimitedUsesStationInfo* LimitedUsesStationInfo = nullptr;
    ::StationInfo* StationInfo = nullptr;
    std::vector<PooledBehaviour*> Arrows; // in the target

    void Construct();
    static constexpr auto Inject = &ArcheryStationInfo::Construct;

    Object& AddArrow(Vec3 from, Quat rotation);
    void EnableCleanView();

private:
    friend Container;
    struct Needs {
        MPool& mPool;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(ArcheryStationInfo, (), (Arrow, TargetCenter, TargetRadius, Bow, Target))
