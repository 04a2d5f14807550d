#pragma once
#include "engine/motion/Tween.h"

class Object;
class Tweens;

// Stretches a building by such a share of its height, or squashes it when that is less than 0, and lets it swing until
// it rests: all of its parts as one, from its foot. That is only a look: people go to where it really stands.
Tween Wobble(Tweens& tweens, Object& building, float by, double seconds);
