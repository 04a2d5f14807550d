#include "engine/world/camera/VirtualCamera.h"

#include "engine/scene/Scene.h"

void VirtualCamera::SetPriority(int priority) {
    if (priority > _priority)
        for (const VirtualCamera* other : In().All<VirtualCamera>()) _raised = std::max(_raised, other->_raised + 1);
    _priority = priority;
}

VirtualCamera::View VirtualCamera::Now() const {
    return {_follow ? _follow->Position() + _followOffset : Owner().Position(), Owner().Rotation(), _orthographicSize};
}
