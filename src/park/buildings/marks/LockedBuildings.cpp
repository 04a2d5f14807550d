#include "park/buildings/marks/LockedBuildings.h"

#include "engine/scene/Object.h"
#include "engine/world/physics/Collider.h"
#include "park/buildings/marks/BuildingUI.h"

// The price and the mark of a building share its collider: both are asked before either is locked.
LockedBuildings::LockedBuildings(const Object& park) {
    for (BuildingUI* building : park.FindAllBelow<BuildingUI>())
        if (building->Owner().Find<BoxCollider>()->IsActive()) _locked.emplace_back(*building);
    for (const Ref<BuildingUI>& building : _locked) {
        building->Owner().Find<BoxCollider>()->SetEnabled(false);
        building->LockIcon(true);
    }
}

LockedBuildings::~LockedBuildings() {
    for (const Ref<BuildingUI>& building : _locked) {
        if (!building) continue;
        building->Owner().Find<BoxCollider>()->SetEnabled(true);
        building->LockIcon(false);
    }
}
