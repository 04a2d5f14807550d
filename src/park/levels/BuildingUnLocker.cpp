#include "park/levels/BuildingUnLocker.h"

#include "engine/scene/Scene.h"
#include "park/buildings/BuildingComponent.h"
#include "park/buildings/BuildingInfo.h"
#include "park/levels/BuildingLevelTracker.h"
#include "park/levels/LevelProgression.h"
#include "saves/PrefKeys.h"
#include "saves/PrefsManager.h"

BuildingUnLocker::BuildingUnLocker(const BuildingLevelTracker& tracker,
                                   const std::vector<BuildingUnlockLevelData>& zones)
    : _tracker(tracker) {
    for (std::size_t zone = 1; zone < zones.size(); ++zone)
        for (const auto& building : zones[zone].LevelProgressionBuildingInfos) {
            building->Label.Set(std::to_string(zone + 1));
            SwitchLockTo(*building, true);
        }
}

void BuildingUnLocker::Subscribe() {
    _lifetime.Add(_tracker.UnlockedBuildings.Added.Subscribe(
        [](LevelProgressionBuildingInfo* building, int) { SwitchLockTo(*building, false); }));
}

void BuildingUnLocker::SwitchLockTo(LevelProgressionBuildingInfo& building, bool isLocked) {
    const BuildingInfo& info = *building.BuildingInfo;
    if (building._lockedByProgressionView) building._lockedByProgressionView->SetActive(isLocked);
    if (building._unlockedByProgressionView)
        building._unlockedByProgressionView->SetActive(!isLocked && info.BuildingComponent->CurrentLvl() > 0);
    const bool waitsForIntroduction = info.StationType() == StationType::Slide &&
                                      !building.In().container.Get<PrefsManager>().HasKey(PrefKeys::GameStartIsEnded);
    info.BuildingComponent->BigUnlocked.Set(!isLocked && !waitsForIntroduction);
}
