/*
 * Adapts the shared BuildingUI to a first purchase by choosing which pooled window opens and how
 * the cost reads on the mark.
 */
#pragma once
#include "park/buildings/marks/BuildingUI.h"

// What a player taps while it isn't built.
class BuildingUnlockUI : public BuildingUI {
public:
    using Super = BuildingUI;
    void Construct();
    static constexpr auto Inject = &BuildingUnlockUI::Construct;
    void Start() override;

private:
    UIBuildingWindow& TakeWindow(MUI& ui) const override;
    std::string CostText(double cost) const override;
};
BOOST_DESCRIBE_STRUCT(BuildingUnlockUI, (BuildingUI), ())
