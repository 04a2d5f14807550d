/*
 * Adds the pose the animator gives for the present moment to the rest pose noted in Wake, which
 * has to run before Show, and writes the sum to the objects.
 */
#include "engine/motion/AnimatedObjects.h"

#include <array>
#include <stdexcept>

#include "engine/content/ContentKind.h"
#include "engine/motion/Animator.h"
#include "engine/scene/Object.h"

static const PictureKind<AnimatedObjects> animatedObjectsKind;

void AnimatedObjects::Wake() {
    _animator = Owner().Find<Animator>();
    if (!_animator) throw std::logic_error(Owner().name + " has no Animator to move its objects");
    for (const std::string& path : _animator->Controller().parts) {
        Object* object = Owner().FindPath(path);
        if (!object) throw std::logic_error(Owner().name + " has no object '" + path + "' for its Animator to move");
        // Pushed in the order of the controller's parts, so that pose[i] in Show belongs to
        // _parts[i].
        _parts.push_back({object, object->LocalPosition(), object->LocalScale(), object->LocalRotation()});
    }
}

void AnimatedObjects::Show(double) {
    std::array<PartPose, AnimatorController::MostParts> pose;
    _animator->ShowPose({pose.data(), _parts.size()});
    for (std::size_t i = 0; i < _parts.size(); ++i) {
        Object* object = _parts[i].object.Get();
        if (!object) continue;
        // Reckoned from the rest pose, not from where the object is now, so nothing adds up over
        // frames: at rest 2, moved by 0.5, it is at 2.5 however often it is shown.
        const Vec3 position = _parts[i].position + pose[i].move, scale = _parts[i].scale * pose[i].scale;
        const Quat rotation = _parts[i].rotation * pose[i].turn;
        // What stands still stays so: its shadow needn't be drawn anew.
        if (position != object->LocalPosition()) object->SetLocalPosition(position);
        if (rotation != object->LocalRotation()) object->SetLocalRotation(rotation);
        if (scale != object->LocalScale()) object->SetLocalScale(scale);
    }
}
