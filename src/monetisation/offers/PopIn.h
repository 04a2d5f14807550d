#pragma once
#include <vector>

#include "engine/motion/Sequence.h"
#include "engine/scene/Ref.h"

class Object;
class Tweens;

// Those that are there pop up, one after the other.
Sequence PopInOneByOne(Tweens& tweens, const std::vector<Ref<Object>>& elements);
