#pragma once
#include "engine/motion/Tween.h"
#include "engine/scene/Math.h"

class Object;
class Tweens;

// A new building ducks, leaps up and comes down where it stood. All of that is only a look, for buildings in which
// nobody is yet.
Tween Leap(Tweens& tweens, Object& building, double seconds);

// What has just come down is squashed, springs up, and swings until it is calm. Where `larger` is more than 1, it grows
// so many times its size at once, seems to stand there, and settles once everybody has seen it.
Tween Rebound(Tweens& tweens, Object& building, float larger, Vec3 there);

// All of it has its full colours, and more, while evening falls round it.
Tween ShineAlone(Tweens& tweens, Object& building, double seconds);
