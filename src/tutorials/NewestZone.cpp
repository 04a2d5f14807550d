/*
 * Tells from the star level and the unlock data whether the newest open zone holds a building
 * above level 0.
 */
#include "tutorials/NewestZone.h"

#include <algorithm>

#include "core/stats/LevelStats.h"
#include "park/buildings/BuildingComponent.h"
#include "park/levels/Level.h"
#include "park/levels/LevelProgression.h"
#include "park/levels/MGame.h"
#include "park/stations/BuildingInfo.h"

bool IsNewestZoneTried(const MGame& game, const LevelStats& levelStats) {
    const LevelProgression* progression = game.LevelNow().LevelProgression();
    if (!progression || progression->_buildingUnlockDatas.empty()) return true;
    const auto& zones = progression->_buildingUnlockDatas;
    // Of 4 zones, star level -1 gives index 0 and 6 gives 3; the check for no zones must come
    // first, or size() - 1 would wrap around.
    const auto newest = std::min(static_cast<std::size_t>(std::max(levelStats.StarsLevel.Get(), 0)), zones.size() - 1);
    const auto& buildings = zones[newest].LevelProgressionBuildingInfos;
    return buildings.empty() || std::ranges::any_of(buildings, [](const auto& building) {
               return building->BuildingInfo->BuildingComponent->CurrentLvl() > 0;
           });
}
