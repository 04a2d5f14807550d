#pragma once
#include "core/systems/BaseSystem.h"
#include "park/buildings/BuildingInfo.h"
#include "park/game/MGame.h"

// Counts the buildings that have opened.
class SActiveStationsCounter : public BaseSystem<BuildingInfo> {
public:
    void Construct(MGame& game) { _mGame = &game; }
    static constexpr auto Inject = &SActiveStationsCounter::Construct;

private:
    void OnInfoRegistered(BuildingInfo& building) override {
        building.LifetimeDisposables.Add(
            FirstTrue(building.IsActive, [this] { _mGame->ActiveStations.Set(_mGame->ActiveStations.Get() + 1); }));
    }
    MGame* _mGame = nullptr;
};
