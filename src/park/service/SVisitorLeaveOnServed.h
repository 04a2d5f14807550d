#pragma once
#include "core/systems/BaseSystem.h"

class StationInfo;

// On a spot from which visitors go on as soon as they were served.
class VisitorLeaveOnServedInfo : public BaseInfo<VisitorLeaveOnServedInfo> {
public:
    ::StationInfo* StationInfo = nullptr;

    void Construct();
    static constexpr auto Inject = &VisitorLeaveOnServedInfo::Construct;
};

class SVisitorLeaveOnServed : public BaseSystem<VisitorLeaveOnServedInfo> {
    void OnInfoRegistered(VisitorLeaveOnServedInfo& info) override;
};
