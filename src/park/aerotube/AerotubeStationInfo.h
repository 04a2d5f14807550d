#pragma once
#include "core/systems/BaseInfo.h"
#include "engine/scene/Object.h"

class Animator;
class ContentCheck;
class ParticleSystem;
class StationInfo;

// A tube in which visitors float on the wind.
class AerotubeStationInfo : public BaseInfo<AerotubeStationInfo> {
public:
    Ref<Object> StandPoint;     // in the tube
    float FlyHeight = 2;        // units from the lowest to the highest place of the flight
    Ref<Animator> TubeAnimator; // has a state "Open"
    Ref<ParticleSystem> WindVFX;

    ::StationInfo* StationInfo = nullptr;
    Ref<Object> Flyer;      // the visitor on the wind
    double FlightBegan = 0; // game time
    float FlightTime = 0;   // seconds, from the start to the landing

    void CheckSettings(const ContentCheck& check) const;
    void Construct();
    static constexpr auto Inject = &AerotubeStationInfo::Construct;
};
BOOST_DESCRIBE_STRUCT(AerotubeStationInfo, (), (StandPoint, FlyHeight, TubeAnimator, WindVFX))
