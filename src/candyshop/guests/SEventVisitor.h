#pragma once
#include <deque>

#include "candyshop/stations/EventReceptionBuilding.h"
#include "core/systems/BaseSystem.h"
#include "park/stations/BuildingInfo.h"
#include "park/visitors/VisitorInfo.h"

// Gives every visitor of the candy event's park a place at the best counter that has one, or lets it wait.
class SEventVisitor : public BaseSystem<EventReceptionBuilding, VisitorInfo, BuildingInfo> {
private:
    void OnInfoRegistered(EventReceptionBuilding& reception) override;
    void OnInfoRegistered(VisitorInfo& visitor) override;

    Task<> FindPlace(VisitorInfo* visitor);
    void MoveVisitorToReception(VisitorInfo& visitor);
    void TryToMoveCachedVisitor();

    std::deque<VisitorInfo*> _cachedVisitors; // turned away, the first one first
};
