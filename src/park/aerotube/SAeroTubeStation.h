/*
 * Gives an attended station a flight: the overridden steps lead one visitor through the visit,
 * while Show moves all who are in the air.
 */
#pragma once
#include "engine/motion/ShownMotion.h"
#include "park/aerotube/AerotubeStationInfo.h"
#include "park/service/SAttendedStation.h"

class SAeroTubeStation : public SAttendedStation<AerotubeStationInfo>, public ShownMotion {
public:
    void Show(double time) override; // who floats

private:
    Task<> VisitorWalkIn(VisitorInfo* visitor, AerotubeStationInfo* info) override;
    Task<> DoVisitorAnimation(VisitorInfo* visitor, AerotubeStationInfo* info, float duration) override;
    Task<> VisitorWalkOut(VisitorInfo* visitor, AerotubeStationInfo* info) override;
};
