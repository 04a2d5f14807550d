#pragma once
#include "view/camera/QuestCameraMover.h"

class BuildingComponent;

// A quest that can show the player where to act: its "go" button flies the camera there.
struct IZoomTarget {
    virtual ~IZoomTarget() = default;
    virtual ZoomTargetOutput GetZoomTarget() const = 0;

    // And its window opens, unless its zone is closed.
    static ZoomTargetOutput CreateOutput(Vec3 target, BuildingComponent& building);
};
