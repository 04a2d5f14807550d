/*
 * Keeps a rack's tubes and its empty slots in step. Take frees a slot, PutBack claims it again,
 * and ReserveSlot gives one to a tube on its way, which joins Tubes later, when its State becomes
 * New.
 */
#include "park/tubes/TubeStationInfo.h"

#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "park/characters/Tube.h"
#include "park/stations/StationInfo.h"
#include "park/tubes/TubeBuildingInfo.h"

static const ContentKind<TubeStationInfo> tubeStationInfoKind;

void TubeStationInfo::Construct() {
    StationInfo = Owner().Find<::StationInfo>();
    TubeBuildingInfo = Owner().FindAbove<::TubeBuildingInfo>();
}

Tube& TubeStationInfo::Take() {
    // The rack must not be empty.
    Tube& tube = *Tubes[0];
    FreeIndices.push_back(tube.Index);
    Tubes.RemoveAt(0);
    return tube;
}

void TubeStationInfo::PutBack(Tube& tube) {
    std::erase(FreeIndices, tube.Index);
    Tubes.Add(&tube);
}

Object& TubeStationInfo::ReserveSlot(Tube& tube) {
    tube.Station = this;
    tube.Index = FreeIndices.front();
    // Removed at once, so that a second delivery gets a different slot; there must be a free one.
    FreeIndices.erase(FreeIndices.begin());
    return *NewTubeParents[static_cast<std::size_t>(tube.Index)];
}
