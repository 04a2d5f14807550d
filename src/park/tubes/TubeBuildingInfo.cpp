#include "park/tubes/TubeBuildingInfo.h"

#include "park/stations/StationInfo.h"

void TubeBuildingInfo::Construct(const Clock& clock) {
    EmployeesManager.emplace(*Owner().FindBelow<StationInfo>(), DirtyTubes, clock);
}
