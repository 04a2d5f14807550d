/*
 * Works out an object's place, turn and scale from the time and from what Wake stored, so errors
 * don't add up over frames. Wake has to come first.
 */
#include "engine/world/models/IdleMotion.h"

#include <cmath>
#include <glm/gtc/constants.hpp>
#include <utility>

#include "engine/content/ContentKind.h"
#include "engine/motion/ApplyPose.h"
#include "engine/motion/BezierPath.h"
#include "engine/scene/Object.h"

static const PictureKind<IdleMotion> idleMotionKind;

void IdleMotion::Wake() {
    _home = Owner().LocalPosition();
    _homeRotation = Owner().LocalRotation();
    _homeScale = Owner().LocalScale();
    // Taken from the place in the world, so that neighbours swing out of step.
    _phase = glm::fract(Owner().Position().x * 0.37f + Owner().Position().z * 0.61f);
}

void IdleMotion::Show(double time) {
    // At time 10 with period 4 the phase becomes 0.5, so the round starts at 0.
    if (_beginsNow && !std::exchange(_hasBegun, true)) _phase = 1 - static_cast<float>(std::fmod(time / _period, 1.));
    const auto round = static_cast<float>(std::fmod(time / _period + _phase, 1.));
    if (_path) return ApplyPose(Owner(), _path->AtPart(round));
    const float side = std::sin(round * glm::two_pi<float>());
    const Vec3 spun(std::fmod(_spin.x * time, 360.), std::fmod(_spin.y * time, 360.), std::fmod(_spin.z * time, 360.));
    if (_drift != Vec3(0)) Owner().SetLocalPosition(_home + _drift * side);
    // A stretch of 0.1 gives 1.1 at both sides and 0.9 in between.
    if (_stretch != Vec3(0)) Owner().SetLocalScale(_homeScale * (1.f + _stretch * (2 * side * side - 1)));
    Owner().SetLocalRotation(_homeRotation * Turned(spun + _sway * side));
}
