#pragma once
#include "engine/scene/Math.h"

class Tweens;
class WalkableInfo;

// The last turn of a walk, to what the character came for. It no longer faces where it walks until it is sent anew.
void TurnTo(Tweens& tweens, WalkableInfo& walkable, Vec3 direction, double seconds);
void StopTurning(WalkableInfo& walkable);

// Off the ground and onto a seat or a table, until it is sent somewhere else.
void StepOnto(Tweens& tweens, WalkableInfo& walkable, Vec3 place, Quat rotation);
