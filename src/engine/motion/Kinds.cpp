#include "engine/content/Templates.h"
#include "engine/motion/BezierPath.h"

void AddMotionKinds(Kinds& kinds);
void AddMotionKinds(Kinds& kinds) { kinds.Kind<BezierPath>(); }
