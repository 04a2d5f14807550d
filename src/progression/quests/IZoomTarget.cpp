/*
 * Pairs a target with the building's own zoom, and hangs the popup on completion; that callback
 * holds the building by reference, so the building must outlive it.
 */
#include "progression/quests/IZoomTarget.h"

#include "park/buildings/BuildingComponent.h"
#include "park/stations/BuildingInfo.h"

ZoomTargetOutput IZoomTarget::CreateOutput(Vec3 target, BuildingComponent& building) {
    ZoomTargetOutput output{.Target = target, .ZoomCoefficient = building._zoomCoefficient};
    if (building.BuildingInfo->BigUnlocked.Get() || building.StationType() == StationType::Slide)
        output.OnComplete = [&building] { building.ForceOpenPopup(); };
    return output;
}
