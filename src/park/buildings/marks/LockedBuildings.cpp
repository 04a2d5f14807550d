#include "park/buildings/marks/LockedBuildings.h"

#include "engine/scene/Object.h"
#include "engine/world/physics/Collider.h"
#include "park/buildings/marks/BuildingUI.h"

LockedBuildings::LockedBuildings(const Object& park) {
    for (BuildingUI* building : park.FindAllBelow<BuildingUI>()) {
        auto* collider = building->Owner().Find<BoxCollider>();
        if (!collider->IsActive()) continue;
        collider->SetEnabled(false);
        building->LockIcon(true);
        _locked.emplace_back(*building);
    }
}

LockedBuildings::~LockedBuildings() {
    for (const Ref<BuildingUI>& building : _locked) {
        if (!building) continue;
        building->Owner().Find<BoxCollider>()->SetEnabled(true);
        building->LockIcon(false);
    }
}
