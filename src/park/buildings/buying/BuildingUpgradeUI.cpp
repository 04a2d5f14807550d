#include "park/buildings/buying/BuildingUpgradeUI.h"

#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "park/buildings/BuildingComponent.h"
#include "park/buildings/buying/UIBuildingUpgradeWindow.h"
#include "ui/base/MUI.h"

static const ContentKind<BuildingUpgradeUI> buildingUpgradeUIKind;

void BuildingUpgradeUI::Construct() { Owner().Find<BuildingComponent>()->UpgradeUI = this; }

UIBuildingWindow& BuildingUpgradeUI::TakeWindow(MUI& ui) const {
    return ui.PooledUI().GetNewPooledWindow<UIBuildingUpgradeWindow>();
}
