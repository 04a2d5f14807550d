#pragma once
#include <vector>

#include "engine/motion/Curve.h"
#include "engine/motion/Tween.h"
#include "engine/reactive/Reactive.h"
#include "engine/scene/Component.h"
#include "engine/scene/Math.h"

class IdleRunningLevel;
class Model;
class Tweens;

// The house that closes the street. Once the run is done it grows out of the haze at the far end, and the runner stops
// before its door.
class BaseLevelEnding : public Component {
public:
    Ref<Object> _building;
    std::vector<Ref<Object>> _doors;                         // of it, each at its hinge
    float _minDistance = 3.5f;                               // units from the door, where the runner stops
    float _startBuildingScale = 0.3f, _endBuildingScale = 1; // while it comes out of the haze
    float _buildingSnapDur = 0.5f;                           // seconds of that

    Reactive<bool> IsActiveNow; // he runs up to it

    void ResetEnding(); // it is far away again
    void AnimateEnding();
    void EndImmediate();            // he stands before it already
    void OpenDoors(double seconds); // for him
    float RequiredDistance() const; // units that he still has to go

private:
    IdleRunningLevel& Level() const;
    void Place();
    void UpdateVisual(float part) const;

    friend Container;
    struct Needs {
        Tweens& tweens;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(BaseLevelEnding, (),
                      (_building, _doors, _minDistance, _startBuildingScale, _endBuildingScale, _buildingSnapDur))
