/*
 * Lists the spots below a building when it is constructed, and counts the open ones afresh at each
 * call instead of keeping a number that could fall behind.
 */
#include "park/stations/BuildingInfo.h"

#include <algorithm>

#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "park/stations/QueueInfo.h"
#include "park/stations/StationInfo.h"

static const ContentKind<BuildingInfo> buildingInfoKind;

void BuildingInfo::Construct() { Stations = Owner().FindAllBelow<StationInfo>(); }

int BuildingInfo::UnlockedStations() const {
    return static_cast<int>(std::count_if(Stations.begin(), Stations.end(),
                                          [](const StationInfo* station) { return station->IsUnlocked.Get(); }));
}

// Queues are compared by address: with three spots open and two of them fed by this queue, the
// result is 2. A spot without a queue is not counted.
int BuildingInfo::UnlockedStations(const QueueInfo& fedBy) const {
    return static_cast<int>(std::count_if(Stations.begin(), Stations.end(), [&](const StationInfo* station) {
        return station->IsUnlocked.Get() && station->QueueInfo.Get() == &fedBy;
    }));
}
