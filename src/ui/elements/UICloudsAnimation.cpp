/*
 * Starts the same state on each animator at a random point between 0 and 1, so they don't move in
 * step.
 */
#include "ui/elements/UICloudsAnimation.h"

#include "engine/content/ContentKind.h"
#include "engine/frame/Random.h"
#include "engine/motion/Animator.h"

static const ContentKind<UICloudsAnimation> uICloudsAnimationKind;

void UICloudsAnimation::Enable() {
    for (Animator* animator : _animators) animator->Play(_animationName, _needs->random.Range("Clouds", 0, 1));
}
