#pragma once
#include <array>

#include "core/systems/BaseSystem.h"
#include "park/stations/BuildingInfo.h"

class MGame;
struct LevelStats;

// Opens the spots of each building one by one as it grows.
class SStationBuilding : public BaseSystem<BuildingInfo> {
public:
private:
    static constexpr std::array Stages{1, 10, 50, 100}; // levels that open the first spot, the second, and so on

    void OnInfoRegistered(BuildingInfo& building) override;
    void UpdateMaxLevel() const;
    void HideStations(const BuildingInfo& building) const;
    void Subscribe(BuildingInfo& building);
    void SubscribeForSkins(BuildingInfo& building);
    void TryAnimateStations(const BuildingInfo& building);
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
