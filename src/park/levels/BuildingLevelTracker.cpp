/*
 * Turns the park's star level into opened buildings, a camera boundary and the highest level for
 * buildings. Zones are sorted by MaxLevel, so that a zone's index is the star level that opens it.
 * Once the last zone is open, the list is emptied and tracking stops.
 */
#include "park/levels/BuildingLevelTracker.h"

#include <algorithm>

#include "core/stats/LevelStats.h"
#include "park/levels/LevelProgression.h"

namespace {
// The pointers lead into the caller's vector, which must outlive them and not reallocate. Equal
// MaxLevels keep the vector's order, as addresses rise with the index.
std::vector<const BuildingUnlockLevelData*> Sorted(const std::vector<BuildingUnlockLevelData>& zones) {
    std::vector<const BuildingUnlockLevelData*> sorted;
    for (const BuildingUnlockLevelData& zone : zones) sorted.push_back(&zone);
    std::sort(sorted.begin(), sorted.end(), [](const auto* a, const auto* b) {
        return a->MaxLevel != b->MaxLevel ? a->MaxLevel < b->MaxLevel : a < b;
    });
    return sorted;
}
} // namespace

BuildingLevelTracker::BuildingLevelTracker(const std::vector<BuildingUnlockLevelData>& zones, LevelStats& levelStats)
    : _zones(Sorted(zones)),
      _levelStats(levelStats),
      _currentMaxLevel(
          [this](int starLevel) {
              // Star levels past the last zone keep its MaxLevel: with 3 zones, star level 5 reads
              // index 2. At least one zone is needed.
              return _zones[std::min(static_cast<std::size_t>(starLevel), _zones.size() - 1)]->MaxLevel;
          },
          levelStats.StarsLevel) {}

bool BuildingLevelTracker::IsAllBuildingsUnlocked() const {
    return _levelStats.StarsLevel.Get() >= static_cast<int>(_zones.size()) - 1 && !UnlockedBuildings.Empty();
}

void BuildingLevelTracker::Subscribe() {
    _tracking.Add(_levelStats.StarsLevel.Subscribe([this](int starLevel) { UpdateUnlockedBuildingList(starLevel); }));
}

void BuildingLevelTracker::UpdateUnlockedBuildingList(int starLevel) {
    FindUnlockedBuildings(starLevel);
    if (!IsAllBuildingsUnlocked()) return;
    UnlockedBuildings.Clear();
    _tracking.Clear();
}

void BuildingLevelTracker::FindUnlockedBuildings(int starLevel) {
    for (std::size_t zone = 0; zone < _zones.size() && static_cast<int>(zone) <= starLevel; ++zone) {
        const auto& buildings = _zones[zone]->LevelProgressionBuildingInfos;
        // The first building stands for its zone: if it is listed, the zone is skipped and Added
        // isn't raised again. When several zones open at once, the last one's boundary stays.
        if (buildings.empty() || UnlockedBuildings.Contains(buildings.front().Get())) continue;
        for (const auto& building : buildings) UnlockedBuildings.Add(building.Get());
        CurrentBoundary.Set(_zones[zone]->CameraMovementBoundaries.Get());
    }
}
