#include "progression/quests/IZoomTarget.h"

#include "park/buildings/BuildingComponent.h"
#include "park/stations/BuildingInfo.h"

ZoomTargetOutput IZoomTarget::CreateOutput(Vec3 target, BuildingComponent& building) {
    target.x *= 0.6f; // towards the middle of the park, or half of the picture would show what lies beyond it
    ZoomTargetOutput output{.Target = target, .ZoomCoefficient = building._zoomCoefficient};
    if (building.BuildingInfo->BigUnlocked.Get() || building.StationType() == StationType::Slide)
        output.OnComplete = [&building] { building.ForceOpenPopup(); };
    return output;
}
