/*
 * Locks the buildings of all zones but the first when constructed, then unlocks each one that the
 * tracker adds to its list. Only additions are listened to, so emptying that list locks nothing
 * again. SwitchLockTo sets both views and BigUnlocked together from the lock, the saved building
 * level and the state of the introduction.
 */
#include "park/levels/BuildingUnLocker.h"

#include "core/stats/GameStats.h"
#include "core/stats/LevelStats.h"
#include "engine/scene/Scene.h"
#include "park/levels/BuildingLevelTracker.h"
#include "park/levels/GameStartEnd.h"
#include "park/levels/LevelProgression.h"
#include "park/stations/BuildingInfo.h"
#include "saves/PrefsManager.h"

BuildingUnLocker::BuildingUnLocker(const BuildingLevelTracker& tracker,
                                   const std::vector<BuildingUnlockLevelData>& zones)
    : _tracker(tracker) {
    for (std::size_t zone = 1; zone < zones.size(); ++zone)
        for (const auto& building : zones[zone].LevelProgressionBuildingInfos) {
            // Players count star levels from 1, so the zone at index 1 is labelled "2". The zones
            // must come ordered by MaxLevel, or labels and the tracker's sorted indices would
            // differ.
            building->Label.Set(std::to_string(zone + 1));
            SwitchLockTo(*building, true);
        }
}

void BuildingUnLocker::Subscribe() {
    _lifetime.Add(_tracker.UnlockedBuildings.Added.Subscribe(
        [](LevelProgressionBuildingInfo* building, int) { SwitchLockTo(*building, false); }));
}

void BuildingUnLocker::SwitchLockTo(LevelProgressionBuildingInfo& building, bool isLocked) {
    BuildingInfo& info = *building.BuildingInfo;
    Container& park = building.In().container;
    const auto& levelStats = park.Get<LevelStats>();
    const bool isBuilt = levelStats.Station(info.StationType()).UpgradedLevelNumber.Get() > 0;
    if (building._lockedByProgressionView) building._lockedByProgressionView->SetActive(isLocked);
    if (building._unlockedByProgressionView) building._unlockedByProgressionView->SetActive(!isLocked && isBuilt);
    // The slide stays closed to the player until the introduction has ended, even when its zone is
    // open.
    const bool waitsForIntroduction = info.StationType() == StationType::Slide &&
                                      !IsGameStartEnded(park.Get<PrefsManager>(), park.Get<GameStats>(), levelStats);
    info.BigUnlocked.Set(!isLocked && !waitsForIntroduction);
}
