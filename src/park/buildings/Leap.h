#pragma once
#include "engine/motion/Tween.h"
#include "engine/scene/Math.h"

class Object;
class Tweens;

// A new building crouches, leaps up and comes down where it stood. Its foot gets as far as `top`, and there it is so
// many times as large, as if it came nearer to the player. All of that is only a look, for buildings in which nobody is
// yet.
Tween Leap(Tweens& tweens, Object& building, Vec3 top, float larger, double seconds);

// What has just come down is squashed, springs up larger than it is, and settles.
Tween Rebound(Tweens& tweens, Object& building, double seconds);
