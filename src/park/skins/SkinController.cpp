#include "park/skins/SkinController.h"

#include "engine/content/Templates.h"
#include "engine/scene/Object.h"
#include "park/buildings/BuildingInfo.h"
#include "park/skins/SkinsInfo.h"
#include "saves/LevelConfig.h"
#include "saves/LevelStats.h"

void SkinController::Construct(LevelStats& levelStats, const LevelConfig& levelConfig, Templates& templates) {
    _levelStats = &levelStats;
    _skinsInfos = Owner().FindAllBelow<SkinsInfo>();
    if (const std::string* looks = levelConfig.GetBuildingSkinsConfig(Owner().Find<BuildingInfo>()->StationType()))
        templates.ReadInto(_skinsConfig, *looks);
}

UpgradedStationStat& SkinController::Saved() const {
    return _levelStats->Station(Owner().Find<BuildingInfo>()->StationType());
}

// The save may come from other content.
int SkinController::SkinIndex() const {
    const int index = Saved().SkinIndex.Get();
    return index >= 0 && index < static_cast<int>(Skins().size()) ? index : 0;
}

void SkinController::Activate() {
    SetSkin(SkinIndex(), true);
    ApplySkin(SkinIndex());
}

void SkinController::SetSkin(int index, bool immediate) {
    for (SkinsInfo* skins : _skinsInfos) skins->SetSkin(index, immediate);
}

void SkinController::ApplySkin(int index) {
    Saved().SkinIndex.Set(index);
    EventSkinApplied.Raise();
}

double SkinController::GetIncomeModifier() const {
    if (Skins().empty()) return 1;
    const float modifier = Skins()[static_cast<std::size_t>(SkinIndex())].IncomeModifier;
    return modifier < 0.1f ? 1 : static_cast<double>(modifier);
}

void ConstSkinController::StartSkinSelection(bool, float) {
    EventSkinSelectionStarted.Raise();
    SetSkin(0, false);
    ApplySkin(0);
    EventSkinSelectionEnded.Raise();
}

// Without a window to choose in, the building keeps the look that it has.
void SelectionSkinController::StartSkinSelection(bool, float) {
    SetSkin(SkinIndex(), false);
    EventSkinSelectionStarted.Raise();
    OnSkinApplied(SkinIndex());
}

// The building is there before the look is applied: that opens its first spot.
void SelectionSkinController::OnSkinApplied(int index) {
    EventSkinSelectionEnded.Raise();
    ApplySkin(index);
}
