#pragma once
#include "park/climbing/ClimbingStationInfo.h"
#include "park/service/SAttendedStation.h"

class SClimbingStation : public SAttendedStation<ClimbingStationInfo> {
    Task<> Attend(EmployeeInfo* employee, ClimbingStationInfo* info, float duration) override;
    Task<> VisitorWalkIn(VisitorInfo* visitor, ClimbingStationInfo* info) override;
    Task<> DoVisitorAnimation(VisitorInfo* visitor, ClimbingStationInfo* info, float duration) override;
    void MoveVisitorAlongPath(Object& visitor, double duration, const BezierPath& path, bool forward);
};
