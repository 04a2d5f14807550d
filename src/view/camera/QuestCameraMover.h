#pragma once
#include <functional>

#include "engine/scene/Component.h"
#include "engine/scene/Math.h"

class MCamera;

struct ZoomTargetOutput {
    Vec3 Target{0};                        // a place in the park
    float ZoomCoefficient = 0;             // 0: as near as possible, 1: as far
    std::function<void()> OnComplete = {}; // what there is to see; none: people, whom the player only visits
};

// Flies the camera to what a quest is about.
class QuestCameraMover : public Component {
public:
    Signal<> Zoomed;

    void ZoomQuestCamera(const ZoomTargetOutput& output);
    Vec3 GetCameraTarget(Vec3 target) const; // from where the camera looks at it, at its own height

private:
    friend Container;
    struct Needs {
        MCamera& mCamera;
    };
    Given<Needs> _needs;
};
