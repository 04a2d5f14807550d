/*
 * Ties a building's level to its spots through subscriptions made at registration, while
 * subclasses may set other levels by overriding Stages().
 */
#pragma once
#include <array>

#include "core/systems/BaseSystem.h"
#include "park/stations/BuildingInfo.h"

class MGame;
struct LevelStats;

// Opens the spots of each building one by one as it grows.
class SStationBuilding : public BaseSystem<BuildingInfo> {
protected:
    using StageLevels = std::array<int, 4>; // that open the first spot, the second, ...
    // At level 49 two spots are open, at 50 three. The array has room for four.
    virtual StageLevels Stages() const { return {1, 10, 50, 100}; }

private:
    void OnInfoRegistered(BuildingInfo& building) override;
    void UpdateMaxLevel() const;
    void HideStations(const BuildingInfo& building) const;
    void Subscribe(BuildingInfo& building);
    void SubscribeForSkins(BuildingInfo& building);
    void TryAnimateStations(const BuildingInfo& building);
    // `immediate` leaves out the animation, so the building becomes active without waiting for it.
    void TryActivateStations(BuildingInfo& building, bool immediate);
    Task<> ActivateStation(StationInfo* station, bool immediate) const;
    Task<> AnimateStation(StationInfo* station) const;
    void Show(const StationInfo& station) const;

    friend Container;
    struct Needs {
        MGame& mGame;
        LevelStats& levelStats;
    };
    Given<Needs> _needs;
};
