#pragma once
#include "core/systems/BaseSystem.h"
#include "engine/motion/Curve.h"
#include "park/slides/SlideStationInfo.h"
#include "park/tubes/TubeBuildingInfo.h"

class EmployeeInfo;
class LevelConfig;
class MSpeed;
class Tweens;
class VisitorInfo;
struct LevelStats;

// Sends everybody who was served at a slide down it, and pays when they are at its end.
class SSlideStation : public BaseSystem<SlideStationInfo, TubeBuildingInfo> {
public:
    // Long slides are faster, the more so the higher the building's level: from _minCoefficient at the first to all
    // that the length gives at the last.
    Curve _slideSpeedCoefficientCurve{{{0, 0, 1, 1}, {1, 1, 1, 1}}};
    float _minCoefficient = 1;
    float _maxAdBoost = 3; // the most that fast visitors and a fast game make of the speed

private:
    void OnInfoRegistered(SlideStationInfo& slide) override;
    void UpdateSlideSpeed(SlideStationInfo& slide) const;
    float GetSlideMultiplier(const SlideStationInfo& slide, const PathMovementParameters& part) const;
    void DoSlide(VisitorInfo& visitor, SlideStationInfo& slide) const;
    void OnPoolCompleted(VisitorInfo& visitor, const SlideStationInfo& slide) const;
    void ProcessEmployee(const EmployeeInfo& employee, const StationInfo& spot) const;

    friend Container;
    struct Needs {
        const LevelConfig& levelConfig;
        const LevelStats& levelStats;
        const MSpeed& mSpeed;
        Tweens& tweens;
    };
    Given<Needs> _needs;
};
