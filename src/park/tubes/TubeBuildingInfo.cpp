/*
 * Creates the employees' manager on construction, with DirtyTubes passed by reference so that both
 * work on one pile; a StationInfo must exist below the building.
 */
#include "park/tubes/TubeBuildingInfo.h"

#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "park/stations/StationInfo.h"

static const ContentKind<TubeBuildingInfo> tubeBuildingInfoKind;

void TubeBuildingInfo::Construct(const Clock& clock) {
    EmployeesManager.emplace(*Owner().FindBelow<StationInfo>(), DirtyTubes, clock);
}
