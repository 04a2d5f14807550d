#pragma once
#include <boost/describe.hpp>
#include <vector>

#include "core/systems/BaseInfo.h"
#include "engine/scene/Given.h"

class CandyMachineBalanceProvider;
class MouseClickableObject;
class ParticleSystem;
class Random;

// The claw machine as it stands in the bay. While there are tokens it calls for the player, and whoever works there
// gathers round it.
class CandyMachineLevelInfo : public BaseInfo<CandyMachineLevelInfo> {
public:
    Ref<MouseClickableObject> _mouseClickable;
    Ref<Object> _pivot;        // where tokens fly to
    Ref<Object> _cameraTarget; // where the camera looks at it
    Ref<Object> _fadeTarget;   // what a spotlight falls on
    Ref<Object> _tutorialArrow;
    std::vector<Ref<Object>> _pointsAroundMachine; // for employees
    Ref<ParticleSystem> _glow;

    Signal<> Quitted; // the player is back from a visit

    MouseClickableObject& MouseClickable() const { return *_mouseClickable; }
    Object& Pivot() const { return *_pivot; }
    Object& CameraTarget() const { return *_cameraTarget; }
    Object& FadeTarget() const { return *_fadeTarget; }
    Object& TutorialArrow() const { return *_tutorialArrow; }

    Object& GetPointNearMachine();
    void ReturnPoint(Object& point) { _freePoints.emplace_back(point); }

    Task<> OnInfoEnable() override;

private:
    void UpdateVisual() const;

    friend Container;
    struct Needs {
        const CandyMachineBalanceProvider& candyMachineBalanceProvider;
        Random& random;
    };
    Given<Needs> _needs;
    std::vector<Ref<Object>> _freePoints;
};
BOOST_DESCRIBE_STRUCT(CandyMachineLevelInfo, (),
                      (_mouseClickable, _pivot, _cameraTarget, _fadeTarget, _tutorialArrow, _pointsAroundMachine,
                       _glow))
