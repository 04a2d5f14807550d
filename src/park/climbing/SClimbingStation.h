/*
 * Declares the system for climbing walls: three steps of a service, overridden as coroutines, and
 * Show, which moves the people they put on the wall or at its foot.
 */
#pragma once
#include "engine/motion/ShownMotion.h"
#include "park/climbing/ClimbingStationInfo.h"
#include "park/service/SAttendedStation.h"

class SClimbingStation : public SAttendedStation<ClimbingStationInfo>, public ShownMotion {
public:
    void Show(double time) override; // who climbs, and who walks to and fro below

private:
    Task<> Attend(EmployeeInfo* employee, ClimbingStationInfo* info, float duration) override;
    Task<> VisitorWalkIn(VisitorInfo* visitor, ClimbingStationInfo* info) override;
    Task<> DoVisitorAnimation(VisitorInfo* visitor, ClimbingStationInfo* info, float duration) override;
};
