#pragma once
#include <optional>

#include "core/systems/BaseInfo.h"
#include "engine/scene/Object.h"

class LimitedUsesStationInfo;
class StationInfo;

// A sword in a stone. Its handle breaks off in the last use before it is mended.
class SwordStationInfo : public BaseInfo<SwordStationInfo> {
public:
    // Pointers: a visitor can take them home, where the pool empties every Ref to what is on it.
    Object *Sword = nullptr, *SwordHandle = nullptr;
    Ref<Object> VisitorStandPoint;
    Ref<Object> _dirtyView;

    // Where a thing was before a visitor took it.
    struct Place {
        Ref<Object> parent;
        Vec3 position{0};
        Quat rotation{1, 0, 0, 0};

        static Place Of(const Object& thing);
        void PutBack(Object& thing) const;
    };
    std::optional<Place> HandlePlace; // while somebody has it

    ::LimitedUsesStationInfo* LimitedUsesStationInfo = nullptr;
    ::StationInfo* StationInfo = nullptr;

    void Construct();
    static constexpr auto Inject = &SwordStationInfo::Construct;

    void EnableDirtyView() const;
    void EnableCleanView(); // whole again
};
BOOST_DESCRIBE_STRUCT(SwordStationInfo, (), (Sword, SwordHandle, VisitorStandPoint, _dirtyView))
