#pragma once
#include <vector>

#include "engine/reactive/Subscription.h"

class BuildingLevelTracker;
class LevelProgressionBuildingInfo;
struct BuildingUnlockLevelData;

// Closes all zones but the first, and opens the buildings that the tracker finds.
class BuildingUnLocker {
public:
    BuildingUnLocker(const BuildingLevelTracker& tracker, const std::vector<BuildingUnlockLevelData>& zones);

    void Subscribe();
    static void SwitchLockTo(LevelProgressionBuildingInfo& building, bool isLocked);

private:
    const BuildingLevelTracker& _tracker;
    Subscriptions _lifetime;
};
