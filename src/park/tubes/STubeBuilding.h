#pragma once
#include "core/systems/BaseSystem.h"
#include "park/tubes/TubeBuildingInfo.h"
#include "park/tubes/TubeStationInfo.h"

class Tweens;
enum class TubeState;

// Brings used swim tubes back: puts them on the pile, and has employees carry them to the racks that miss one.
class STubeBuilding : public BaseSystem<TubeBuildingInfo, TubeStationInfo> {
private:
    void OnInfoRegistered(TubeBuildingInfo& building) override;
    void OnInfoRegistered(TubeStationInfo& rack) override;
    Task<> Fill(TubeStationInfo* rack);
    void OnStateChanged(Tube& tube, TubeState state) const;

    Task<> Deliver(EmployeeInfo* employee, TubeBuildingInfo* building);
    StartedTask AnimateTubePlacing(TubeStationInfo& rack, Tube& tube) const;
    void UpdateStationQueues(const TubeStationInfo& rack) const;

    friend Container;
    struct Needs {
        Tweens& tweens;
    };
    Given<Needs> _needs;
};
