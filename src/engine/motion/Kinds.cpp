/*
 * Registers four motion types, one after another, with the registry it is handed, and keeps
 * nothing of its own.
 */
#include "engine/content/EngineKinds.h"
#include "engine/content/Templates.h"
#include "engine/frame/Clock.h"
#include "engine/motion/AnimatedObjects.h"
#include "engine/motion/Animations.h"
#include "engine/motion/Animator.h"
#include "engine/motion/BezierPath.h"
#include "engine/motion/StartState.h"

void AddMotionKinds(Kinds& kinds) {
    kinds.Kind<AnimatedObjects>();
    kinds.Kind<Animator>();
    kinds.Kind<BezierPath>();
    kinds.Kind<StartState>();
}
