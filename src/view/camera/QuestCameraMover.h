#pragma once
#include <functional>
#include <optional>

#include "engine/scene/Component.h"
#include "engine/scene/Math.h"
#include "view/camera/ParkView.h"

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
    // While it leads the player somewhere: from where the park was seen before, to go back there.
    const std::optional<ParkView>& Before() const { return _before; }
    void EndVisit(); // back to what was seen before; who has moved on remains there and only sees more
    Vec3 GetCameraTarget(Vec3 target) const; // from where the camera looks at it, at its own height

private:
    friend Container;
    struct Needs {
        MCamera& mCamera;
    };
    Given<Needs> _needs;
    bool IsVisiting() const;

    std::optional<ParkView> _before;
    struct Visit {
        ParkView before;
        Vec3 place;
        float size;
    };
    std::optional<Visit> _visit;
};
