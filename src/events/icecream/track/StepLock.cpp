/*
 * Builds the opening of a step's lock as one tween, and can put the lock back to its closed look.
 * Open leaves it large, turned and transparent, so Shut has to run before it is shown again.
 */
#include "events/icecream/track/StepLock.h"

#include "engine/content/ContentKind.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/WidgetMotion.h"

static const ContentKind<StepLock> stepLockKind;

// It swells, shakes, springs open, and bursts like a bubble.
Tween StepLock::Open() {
    Tweens& tweens = _needs->tweens;
    // The parts add up to 1.26 seconds; both fades run beside the last swelling.
    return tweens.InOrder()
        .Append(tweens.Scale(Owner(), Vec3(1.2f), 0.18).With(Ease::OutSine))
        .Append(PunchTurn(tweens, Owner(), 14, 0.5))
        .Append(tweens.Scale(Owner(), Vec3(1.4f), 0.14).With(Ease::OutSine))
        .Append(tweens.Turn(_lockHandle->Owner(), Turned({0, 0, -33}), 0.14).With(Ease::OutSine))
        .Append(tweens.Scale(Owner(), Vec3(2), 0.3).With(Ease::OutSine))
        .Join(FadeTo(tweens, *_lockHandle, 0, 0.3))
        .Join(FadeTo(tweens, *_lockBody, 0, 0.3));
}

void StepLock::Shut() {
    Owner().SetLocalScale(Vec3(1));
    _lockHandle->Owner().SetLocalRotation(Turned({0, 0, 0}));
    _lockHandle->_tint.a = _lockBody->_tint.a = 1;
}
