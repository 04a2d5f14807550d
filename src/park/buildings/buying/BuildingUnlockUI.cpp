/*
 * Lets a player buy a building that is still at level 0. Construct leaves a pointer to this object
 * with the BuildingComponent, and Start runs the shared Init before it subscribes, because
 * SwitchOn works with what Init prepares. From then on BigUnlocked switches tapping on and off.
 */
#include "park/buildings/buying/BuildingUnlockUI.h"

#include "core/texts/DoubleConverter.h"
#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "park/buildings/BuildingComponent.h"
#include "park/buildings/buying/UIBuildingUnlockWindow.h"
#include "park/skins/SkinController.h"
#include "park/stations/BuildingInfo.h"
#include "ui/base/MUI.h"

static const ContentKind<BuildingUnlockUI> buildingUnlockUIKind;

void BuildingUnlockUI::Construct() { Owner().Find<BuildingComponent>()->UnlockUI = this; }

// It can be tapped as soon as its zone is open, until it is built.
void BuildingUnlockUI::Start() {
    BuildingComponent& building = *Owner().Find<BuildingComponent>();
    Init(building, building.ReactiveCanUnlock());
    if (building.CurrentLvl() > 0) return;
    _lifetimeDisposables.Add(building.BuildingInfo->BigUnlocked.Subscribe([this, &building](bool isOpen) {
        // Asks the level anew at each signal, since the subscription can outlive the purchase.
        if (building.CurrentLvl() == 0) isOpen ? SwitchOn() : SwitchOff();
    }));
    _lifetimeDisposables.Add(building.EventPopupForced.Subscribe([this, &building] {
        if (building.CurrentLvl() == 0) ForceOpenPopup();
    }));
    _lifetimeDisposables.Add(building.SkinController->EventSkinSelectionStarted.SubscribeOnce([this] { SwitchOff(); }));
}

UIBuildingWindow& BuildingUnlockUI::TakeWindow(MUI& ui) const {
    return ui.PooledUI().GetNewPooledWindow<UIBuildingUnlockWindow>();
}

std::string BuildingUnlockUI::CostText(double cost) const {
    // An empty text makes BuildingMark show its _free object instead of a price.
    return cost == 0 ? "" : DoubleConverter::ToPrettyString(cost) + " <sprite=5>";
}
