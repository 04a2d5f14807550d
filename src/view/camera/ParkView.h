#pragma once
#include <optional>

#include "engine/scene/Math.h"

// From where the park is seen.
struct ParkView {
    Vec3 place{0};               // of the camera
    std::optional<float> size{}; // what it sees, in units; none: as much as now
};
