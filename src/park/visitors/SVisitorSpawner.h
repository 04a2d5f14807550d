#pragma once
#include "core/systems/BaseSystem.h"
#include "park/buildings/BuildingInfo.h"
#include "park/visitors/VisitorInfo.h"

class MGame;
struct LevelStats;

// Keeps as many visitors in the park as it can have, and calls another for each that is done.
class SVisitorSpawner : public BaseSystem<VisitorInfo, BuildingInfo> {
public:
    void Construct(MGame& game, const LevelStats& levelStats);
    static constexpr auto Inject = &SVisitorSpawner::Construct;

private:
    void OnInfoRegistered(VisitorInfo& visitor) override;
    void OnInfoRegistered(BuildingInfo& building) override;
    Task<> FollowVisitorAmount();
    void OnRouteCompleted(VisitorInfo& visitor);
    void AddNewVisitors(int amount) const;

    MGame* _mGame = nullptr;
    const LevelStats* _levelStats = nullptr;
    int _currentVisitorAmountInLevel = 0; // that are not done
    int _visitorAmount = 0;               // that were called
};
