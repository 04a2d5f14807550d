#include "progression/quests/IZoomTarget.h"

#include "engine/scene/Object.h"
#include "engine/world/models/ModelBounds.h"
#include "park/buildings/BuildingComponent.h"
#include "park/stations/BuildingInfo.h"

ZoomTargetOutput IZoomTarget::CreateOutput(BuildingComponent& building) {
    static constexpr float WholeBuilding = 0.28f;
    ZoomTargetOutput output{.Target = building.Owner().Position(),
                            .ZoomCoefficient = WholeBuilding,
                            .Height = BoundsOf(building.Owner()).high.y};
    if (building.BuildingInfo->BigUnlocked.Get() || building.StationType() == StationType::Slide)
        output.OnComplete = [&building] { building.ForceOpenPopup(); };
    return output;
}
