/*
 * Ranks virtual cameras against each other and gathers what each one shows at the moment.
 */
#include "engine/world/camera/VirtualCamera.h"

#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/scene/Scene.h"

static const PictureKind<VirtualCamera> virtualCameraKind;

void VirtualCamera::SetPriority(int priority) {
    // Only a higher priority counts as raising. The number then ends above those of all listed, so
    // the latest wins a tie.
    if (priority > _priority)
        for (const VirtualCamera* other : In().All<VirtualCamera>()) _raised = std::max(_raised, other->_raised + 1);
    _priority = priority;
}

VirtualCamera::View VirtualCamera::Now() const {
    return {_follow ? _follow->Position() + _followOffset : Owner().Position(),
            Owner().Rotation(),
            _orthographicSize,
            _fieldOfView,
            _shake.place * _shakeAmplitude,
            _shake.angles * _shakeAmplitude};
}
