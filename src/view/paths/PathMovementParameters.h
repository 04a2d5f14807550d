#pragma once
#include <boost/describe.hpp>

#include "engine/motion/BezierPath.h"
#include "engine/scene/Object.h"

enum class PathTriggerType { Slide = 0, Fall = 1, Swim = 2, Ladder = 3, Fly = 4, Default = 5 };
BOOST_DESCRIBE_ENUM(PathTriggerType, Slide, Fall, Swim, Ladder, Fly, Default)

// A part of a ride along a line.
struct PathMovementParameters {
    Ref<BezierPath> Path;
    PathTriggerType Trigger = PathTriggerType::Default; // how it is ridden
    float SpeedMultiplier = 1;

    float GetPathTime(float speed) const { return Path->Length() / speed / SpeedMultiplier; } // seconds
};
BOOST_DESCRIBE_STRUCT(PathMovementParameters, (), (Path, Trigger, SpeedMultiplier))
