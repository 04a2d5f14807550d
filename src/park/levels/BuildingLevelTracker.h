#pragma once
#include <vector>

#include "engine/reactive/Reactive.h"
#include "engine/reactive/ReactiveList.h"

class CameraMovementBoundaries;
class LevelProgressionBuildingInfo;
struct BuildingUnlockLevelData;
struct LevelStats;

// Opens the zones up to the park's star level, and tells how far buildings can grow.
class BuildingLevelTracker {
public:
    BuildingLevelTracker(const std::vector<BuildingUnlockLevelData>& zones, LevelStats& levelStats);

    ReactiveList<LevelProgressionBuildingInfo*> UnlockedBuildings; // cleared once all are open
    Reactive<CameraMovementBoundaries*> CurrentBoundary;
    const Reactive<int>& CurrentMaxLevel() const { return _currentMaxLevel.Value(); }

    void Subscribe();

private:
    bool IsAllBuildingsUnlocked() const;
    void UpdateUnlockedBuildingList(int starLevel);
    void FindUnlockedBuildings(int starLevel);

    std::vector<const BuildingUnlockLevelData*> _zones; // by MaxLevel
    LevelStats& _levelStats;
    Derived<int> _currentMaxLevel;
    Subscriptions _tracking;
};
