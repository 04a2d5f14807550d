/*
 * Turns a character towards something at the end of its walk, or moves it off the ground onto a
 * place. Both ways first end a turn that still runs, so that it can't pull against the new
 * rotation.
 */
#include "park/characters/Turning.h"

#include <cmath>
#include <utility>

#include "engine/motion/Tweens.h"
#include "park/characters/WalkableInfo.h"

void TurnTo(Tweens& tweens, WalkableInfo& walkable, Vec3 direction, double seconds) {
    walkable.Agent->SetSteersRotation(false);
    StopTurning(walkable);
    // Only the heading counts: something higher up must not tilt the character.
    direction.y = 0;
    const Quat wanted = LookingAlong(direction);
    static constexpr float Same = 0.99999f; // half a degree apart; most people in a queue face it already
    // A quaternion and its negative are the same rotation, hence the absolute value.
    if (std::abs(glm::dot(walkable.Owner().Rotation(), wanted)) < Same)
        walkable.RotationTween = tweens.TurnInWorld(walkable.Owner(), wanted, seconds).With(Ease::InSine).ForShow();
}

void StopTurning(WalkableInfo& walkable) { std::exchange(walkable.RotationTween, {}).Kill(); }

void StepOnto(Tweens& tweens, WalkableInfo& walkable, Vec3 place, Quat rotation) {
    StopTurning(walkable);
    walkable.Agent->SetEnabled(false);
    // Raised before the move, because listeners need the place where it still is.
    walkable.Hops.Raise();
    tweens.MoveInWorld(walkable.Owner(), place, 0.2);
    walkable.Owner().SetRotation(rotation);
}
