#pragma once
#include <boost/describe.hpp>
#include <string>
#include <vector>

#include "core/systems/BaseInfo.h"
#include "engine/scene/Object.h"
#include "park/walking/PathMovementParameters.h"

class Animator;
class ContentCheck;
class SlideCannonTransporter;
class SlideIncomeInfo;
class StationInfo;

// A water slide: the ways down it, and what they earn.
class SlideStationInfo : public BaseInfo<SlideStationInfo> {
public:
    Ref<Object> UsedTubesPoint;                   // where visitors leave their tubes
    std::vector<PathMovementParameters> TubePath; // of a ride with a tube, one part after the other
    std::vector<PathMovementParameters> NoTubePath;
    Ref<::Animator> Animator; // plays AnimationName with each ride
    std::string AnimationName;
    float DefaultSlideSpeed = 1, DefaultFallSpeed = 1; // of those parts, times the speed of the building
    Ref<::SlideIncomeInfo> SlideIncomeInfo;            // the one beside it when left out
    bool UseCannonTransition = false;                  // the pool leads on to a cannon
    Ref<::SlideCannonTransporter> SlideCannonTransporter;
    float FallEffectDelay = 0.4f; // seconds from the fall to the splash
    Vec3 FallEffectOffset{0};     // of the splash

    ::StationInfo* StationInfo = nullptr;

    void CheckSettings(const ContentCheck& check) const;
    void Construct();
    static constexpr auto Inject = &SlideStationInfo::Construct;
};
BOOST_DESCRIBE_STRUCT(SlideStationInfo, (),
                      (UsedTubesPoint, TubePath, NoTubePath, Animator, AnimationName, DefaultSlideSpeed,
                       DefaultFallSpeed, SlideIncomeInfo, UseCannonTransition, SlideCannonTransporter, FallEffectDelay,
                       FallEffectOffset))
