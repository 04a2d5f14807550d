#pragma once
#include <vector>

#include "core/systems/BaseSystem.h"
#include "park/visitors/VisitorInfo.h"

class BuildingInfo;
class Level;
class LevelConfig;
class MGame;
class MRemoteConfig;
class MVisitorPool;
class Random;
class Tweens;

// The guests' AI: sends every visitor to the reception, from building to building along its route, and home.
class SVisitors : public BaseSystem<VisitorInfo> {
    void OnInfoRegistered(VisitorInfo& visitor) override;

    Task<> GoToFirstStation(VisitorInfo* visitor);
    Task<> GoToNextStation(VisitorInfo* visitor);
    void GoToStation(const BuildingInfo& building, VisitorInfo& visitor) const;
    void GoToExit(VisitorInfo& visitor);

    const LevelChain* SelectChain() const;
    const LevelChain* GetRandomWeightChain(const std::vector<const LevelChain*>& unlocked) const;
    int GetNextBuildingIndex(const LevelChain& route, int index) const; // -1: no open building is left
    const Level& CurrentLevel() const;

    friend Container;
    struct Needs {
        MGame& mGame;
        const LevelConfig& levelConfig;
        const MRemoteConfig& mRemoteConfig;
        MVisitorPool& mVisitorPool;
        Random& random;
        Tweens& tweens;
    };
    Given<Needs> _needs;
};
