#pragma once
#include "core/systems/BaseSystem.h"
#include "park/selfservice/LimitedUsesStationInfo.h"

// Admits visitors to spots that they use by themselves, one at a time, and has a spot cleaned when it is dirty.
class SLimitedUseStation : public BaseSystem<LimitedUsesStationInfo> {
    void OnInfoRegistered(LimitedUsesStationInfo& info) override;
    Task<> DelayedRegistration(LimitedUsesStationInfo* info);
    void TryToTakeNextVisitor(LimitedUsesStationInfo& info) const;
    Task<> CallCrossQueueLater(LimitedUsesStationInfo* info);
    Task<> ProcessEmployee(LimitedUsesStationInfo* info, EmployeeInfo* employee);
};
