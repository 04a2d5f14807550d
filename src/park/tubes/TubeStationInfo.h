#pragma once
#include <boost/describe.hpp>
#include <vector>

#include "core/systems/BaseInfo.h"
#include "engine/reactive/ReactiveList.h"
#include "engine/scene/Object.h"

class StationInfo;
class Tube;
class TubeBuildingInfo;

// A rack from which visitors take swim tubes before they slide.
class TubeStationInfo : public BaseInfo<TubeStationInfo> {
public:
    Ref<Object> NewTubesEmployeePoint;       // where an employee stands to put tubes back
    std::vector<Ref<Object>> NewTubeParents; // its slots
    std::vector<Ref<Tube>> _initialTubes;    // in the first slots when the rack appears

    ReactiveList<Tube*> Tubes;    // in the rack, the next to be taken first
    std::vector<int> FreeIndices; // slots that were emptied, the longest empty first

    ::StationInfo* StationInfo = nullptr;
    ::TubeBuildingInfo* TubeBuildingInfo = nullptr;

    void Construct();
    static constexpr auto Inject = &TubeStationInfo::Construct;

    Tube& Take();
    void PutBack(Tube& tube); // that was just taken
    Object& ReserveSlot(Tube& tube);
};
BOOST_DESCRIBE_STRUCT(TubeStationInfo, (), (NewTubesEmployeePoint, NewTubeParents, _initialTubes))
