#pragma once
#include <boost/describe.hpp>
#include <deque>
#include <optional>

#include "core/systems/BaseInfo.h"
#include "engine/reactive/ReactiveList.h"
#include "engine/scene/Object.h"
#include "park/tubes/TubeStationEmployeesManager.h"

class TubeStationInfo;

// The swim tubes of the park on their way back to the racks.
class TubeBuildingInfo : public BaseInfo<TubeBuildingInfo> {
public:
    Ref<Object> _dirtyParent; // the pile of used tubes

    ReactiveList<Tube*> DirtyTubes;            // on the pile, the lowest first
    std::deque<TubeStationInfo*> StationQueue; // for each tube that was taken away, the rack that misses it
    std::optional<TubeStationEmployeesManager> EmployeesManager;

    void Construct(const Clock& clock);
    static constexpr auto Inject = &TubeBuildingInfo::Construct;
};
BOOST_DESCRIBE_STRUCT(TubeBuildingInfo, (), (_dirtyParent))
