#pragma once
#include "engine/motion/Tween.h"
#include "engine/scene/Math.h"

class Object;
class Tweens;

// A new building ducks, leaps up and comes down where it stood. All of that is only a look, for buildings in which
// nobody is yet.
Tween Leap(Tweens& tweens, Object& building, double seconds);

// What has just come down is squashed, springs up, and swings until it is calm. Meanwhile it shows itself larger, so
// many times its size.
Tween Rebound(Tweens& tweens, Object& building, float larger, double seconds);

// All of it has its full colours, and more, while evening falls round it.
Tween ShineAlone(Tweens& tweens, Object& building, double seconds);
