#pragma once
#include "engine/motion/BezierPath.h"
#include "engine/scene/Object.h"

// Puts something into the place of something else, and turns it the same way.
inline void ApplyPose(Object& object, Vec3 position, Quat rotation) {
    object.SetPosition(position);
    object.SetRotation(rotation);
}
inline void ApplyPose(Object& object, const Object& place) { ApplyPose(object, place.Position(), place.Rotation()); }
inline void ApplyPose(Object& object, const PathPose& pose) { ApplyPose(object, pose.point, pose.Rotation()); }
