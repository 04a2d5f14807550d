#include "park/characters/Turning.h"

#include "engine/motion/Tweens.h"
#include "park/characters/WalkableInfo.h"

void TurnTo(Tweens& tweens, WalkableInfo& walkable, Vec3 direction, double seconds) {
    walkable.Agent->SetSteersRotation(false);
    StopTurning(walkable);
    direction.y = 0;
    walkable.RotationTween = tweens.TurnInWorld(walkable.Owner(), LookingAlong(direction), seconds).With(Ease::InSine);
}

void StopTurning(WalkableInfo& walkable) { walkable.RotationTween.Kill(); }
