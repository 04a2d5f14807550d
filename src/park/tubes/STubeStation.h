#pragma once
#include "core/systems/BaseSystem.h"
#include "park/tubes/TubeStationInfo.h"

class VisitorInfo;

// Gives a swim tube to each visitor who comes to a rack.
class STubeStation : public BaseSystem<TubeStationInfo> {
    void OnInfoRegistered(TubeStationInfo& rack) override;
    void TryToTakeNextVisitor(TubeStationInfo& rack);
    void OnVisitorArrived(VisitorInfo& visitor, TubeStationInfo& rack);
    Task<> TakeTubeByVisitor(VisitorInfo* visitor, TubeStationInfo* rack);
};
