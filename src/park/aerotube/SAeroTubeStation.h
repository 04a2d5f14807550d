#pragma once
#include "core/systems/BaseSystem.h"
#include "park/aerotube/AerotubeStationInfo.h"

class EmployeeInfo;
class Tweens;
class VisitorInfo;

// Serves visitors at aero tubes. An employee who is quicker than the flight leaves before it ends.
class SAeroTubeStation : public BaseSystem<AerotubeStationInfo> {
public:
private:
    void OnInfoRegistered(AerotubeStationInfo& info) override;
    void TakeVisitor(StationInfo& station);

    Task<> ProcessEmployee(EmployeeInfo* employee, AerotubeStationInfo* info);
    Task<> EmployeeProcessingPart(EmployeeInfo* employee, StationInfo* station, float duration, bool triggerEnding);
    Task<> VisitorProcessingPart(VisitorInfo* visitor, AerotubeStationInfo* info, float duration);
    Task<> VisitorWalkIn(VisitorInfo* visitor, AerotubeStationInfo* info);
    Task<> DoVisitorAnimation(VisitorInfo* visitor, AerotubeStationInfo* info, float duration);
    Task<> VisitorWalkOut(VisitorInfo* visitor, AerotubeStationInfo* info);

    friend Container;
    struct Needs {
        Tweens& tweens;
        const Clock& clock;
    };
    Given<Needs> _needs;
};
