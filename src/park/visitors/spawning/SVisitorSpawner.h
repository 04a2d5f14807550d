#pragma once
#include "core/systems/BaseSystem.h"
#include "park/stations/BuildingInfo.h"
#include "park/visitors/VisitorInfo.h"

class BaseVisitorFactoryContainer;
class GameStats;
class MLevelUpgrades;
class MUI;
struct LevelStats;

// Spawns guests: keeps as many in the park as it can have, and calls another for each that is done.
class SVisitorSpawner : public BaseSystem<VisitorInfo, BuildingInfo> {
protected:
    virtual Task<> Begin();
    void FollowVisitorAmount();

private:
    void OnInfoRegistered(VisitorInfo& visitor) override;
    void OnInfoRegistered(BuildingInfo& building) override;
    bool IsTutor() const;
    void PauseForFirstUpgrade();
    void OnLevelScreenClosed();
    void OnRouteCompleted(VisitorInfo& visitor);
    void AddNewVisitors(int amount) const;

    friend Container;
    struct Needs {
        MLevelUpgrades& mLevelUpgrades;
        MUI& mUI;
        BaseVisitorFactoryContainer& baseVisitorFactoryContainer;
        const GameStats& gameStats;
        const LevelStats& levelStats;
    };
    Given<Needs> _needs;
    Subscription _following;              // of how many visitors there can be
    int _currentVisitorAmountInLevel = 0; // that are not done
    int _visitorAmount = 0;               // that were called
};
