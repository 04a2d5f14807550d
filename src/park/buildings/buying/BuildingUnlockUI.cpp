#include "park/buildings/buying/BuildingUnlockUI.h"

#include "core/texts/DoubleConverter.h"
#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "park/buildings/BuildingComponent.h"
#include "park/buildings/buying/UIBuildingUnlockWindow.h"
#include "ui/base/MUI.h"

static const ContentKind<BuildingUnlockUI> buildingUnlockUIKind;

void BuildingUnlockUI::Construct() { Owner().Find<BuildingComponent>()->UnlockUI = this; }

UIBuildingWindow& BuildingUnlockUI::TakeWindow(MUI& ui) const {
    return ui.PooledUI().GetNewPooledWindow<UIBuildingUnlockWindow>();
}

std::string BuildingUnlockUI::CostText(double cost) const {
    return cost == 0 ? "" : DoubleConverter::ToPrettyString(cost) + " <sprite=5>";
}
