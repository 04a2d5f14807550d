/*
 * Blends the poses of parts and turns a pose into matrices, joint by joint, each built on its
 * parent's.
 */
#include "engine/motion/Skeleton.h"

#include <algorithm>

PartPose Between(const PartPose& from, const PartPose& to, float part) {
    // q and -q are the same turn; the nearer one makes the blend go the short way round.
    const Quat near = glm::dot(from.turn, to.turn) < 0 ? -to.turn : to.turn;
    return {glm::mix(from.move, to.move, part), glm::normalize(from.turn * (1 - part) + near * part),
            glm::mix(from.scale, to.scale, part)};
}

int Skeleton::Find(const std::string& name) const {
    const auto it = std::ranges::find(joints, name, &Joint::name);
    return it == joints.end() ? -1 : static_cast<int>(it - joints.begin());
}

void Skeleton::Place(std::span<const PartPose> pose, std::span<Mat4> places, Vec3 stature) const {
    for (std::size_t i = 0; i < joints.size(); ++i) {
        Mat4 place = glm::mat4_cast(pose[i].turn);
        for (int axis = 0; axis < 3; ++axis) place[axis] *= pose[i].scale[axis];
        place[3] = Vec4(stature * joints[i].at + pose[i].move, 1);
        // The parent must stand earlier in the list, or its place isn't worked out yet. A name
        // that isn't found counts as no parent.
        const int parent = joints[i].parent.empty() ? -1 : Find(joints[i].parent);
        places[i] = parent < 0 ? place : places[static_cast<std::size_t>(parent)] * place;
    }
}
