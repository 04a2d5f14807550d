#include "ui/elements/AnimatableLock.h"

#include "engine/content/ContentKind.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/WidgetMotion.h"

static const ContentKind<AnimatableLock> animatableLockKind;

void AnimatableLock::ResetParams() {
    Owner().SetLocalRotation({1, 0, 0, 0});
    Owner().SetLocalScale(Vec3(1));
    Owner().Find<Image>()->_tint.a = 1;
}

Tween AnimatableLock::AnimateUnlock() {
    static constexpr double Shake = 0.075, Pulse = 0.3167, Fade = 0.55; // seconds
    ResetParams();
    Tweens& tweens = _needs->tweens;
    const Sequence sequence = tweens.InOrder();
    for (const float angle : {-20.f, 20.f, -20.f, 20.f, -20.f, 20.f, -20.f, 10.f})
        sequence.Append(tweens.Turn(Owner(), Turned({0, 0, angle}), Shake).With(Ease::InOutSine));
    sequence.Insert(Pulse, tweens.Scale(Owner(), Vec3(1.2f), 0.2333).With(Ease::Linear))
        .Insert(Fade, tweens.Scale(Owner(), Vec3(0.8f), 0.1667).With(Ease::Linear))
        .Insert(Fade, FadeTo(tweens, *Owner().Find<Image>(), 0, 0.1667).With(Ease::Linear));
    return sequence.While(WhileActive());
}
