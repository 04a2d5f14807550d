#include "park/skins/SkinController.h"

#include "engine/scene/Object.h"
#include "park/buildings/BuildingInfo.h"
#include "saves/LevelStats.h"

void SkinController::Construct(LevelStats& levelStats) { _levelStats = &levelStats; }

UpgradedStationStat& SkinController::Saved() const {
    return _levelStats->Station(Owner().Find<BuildingInfo>()->StationType());
}

void SkinController::Activate() {
    const int index = Saved().SkinIndex.Get();
    SetSkin(index, true);
    ApplySkin(index);
}

void SkinController::ApplySkin(int index) {
    Saved().SkinIndex.Set(index);
    EventSkinApplied.Raise();
}

void ConstSkinController::StartSkinSelection(bool, float) {
    EventSkinSelectionStarted.Raise();
    SetSkin(0, false);
    ApplySkin(0);
    EventSkinSelectionEnded.Raise();
}
