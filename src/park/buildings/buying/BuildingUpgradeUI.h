/*
 * Adapts the shared BuildingUI to later levels: its Start decides when taps count, and TakeWindow
 * supplies the upgrade window.
 */
#pragma once
#include "park/buildings/marks/BuildingUI.h"

// What a player taps once it stands.
class BuildingUpgradeUI : public BuildingUI {
public:
    using Super = BuildingUI;
    void Construct();
    static constexpr auto Inject = &BuildingUpgradeUI::Construct;
    void Start() override;

private:
    UIBuildingWindow& TakeWindow(MUI& ui) const override;
};
BOOST_DESCRIBE_STRUCT(BuildingUpgradeUI, (BuildingUI), ())
