/*
 * Lets a player upgrade a building once its BuildingInfo is active. Start runs the shared Init,
 * then switches on at the first true IsActive and pauses from the start of a skin selection to its
 * end.
 */
#include "park/buildings/buying/BuildingUpgradeUI.h"

#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "park/buildings/BuildingComponent.h"
#include "park/buildings/buying/UIBuildingUpgradeWindow.h"
#include "park/skins/SkinController.h"
#include "park/stations/BuildingInfo.h"
#include "ui/base/MUI.h"

static const ContentKind<BuildingUpgradeUI> buildingUpgradeUIKind;

void BuildingUpgradeUI::Construct() { Owner().Find<BuildingComponent>()->UpgradeUI = this; }

// It rests while a look is chosen.
void BuildingUpgradeUI::Start() {
    BuildingComponent& building = *Owner().Find<BuildingComponent>();
    Init(building, building.ReactiveCanUpgrade());
    Subscriptions& lifetime = _lifetimeDisposables;
    lifetime.Add(FirstTrue(building.BuildingInfo->IsActive, [this] { SwitchOn(); }));
    lifetime.Add(building.SkinController->EventSkinSelectionStarted.Subscribe([this] {
        LockIcon(true);
        SwitchOff();
    }));
    lifetime.Add(building.SkinController->EventSkinSelectionEnded.Subscribe([this] {
        // With the collider still off, this alone shows no icon; SwitchOn enables the collider and
        // updates the icon again.
        LockIcon(false);
        SwitchOn();
    }));
    lifetime.Add(building.EventPopupForced.Subscribe([this, &building] {
        // The unlock UI hears the same signal but answers only at level 0, so the two never both
        // open a window.
        if (building.CurrentLvl() > 0) ForceOpenPopup();
    }));
}

UIBuildingWindow& BuildingUpgradeUI::TakeWindow(MUI& ui) const {
    return ui.PooledUI().GetNewPooledWindow<UIBuildingUpgradeWindow>();
}
