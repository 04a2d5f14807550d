#pragma once
#include "core/systems/BaseSystem.h"
#include "park/buildings/BuildingInfo.h"
#include "park/game/MGame.h"

// Counts the buildings that have opened.
class SActiveStationsCounter : public BaseSystem<BuildingInfo> {
public:
private:
    void OnInfoRegistered(BuildingInfo& building) override {
        building.LifetimeDisposables.Add(FirstTrue(
            building.IsActive, [this] { _needs->mGame.ActiveStations.Set(_needs->mGame.ActiveStations.Get() + 1); }));
    }
    friend Container;
    struct Needs {
        MGame& mGame;
    };
    Given<Needs> _needs;
};
