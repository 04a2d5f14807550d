/*
 * Builds the tweens by which a popup comes and goes, and registers these classes so that content
 * can choose among them. Each Play reads the window's parts, starts its tweens together at time 0
 * where there are several, and stretches all times by the multiplier. Body is required, while
 * Back, Header, CloseButton and BodyCanvasGroup are left out where they are checked and missing.
 */
#include "ui/base/UIPopupAnimation.h"

#include "engine/widgets/CanvasGroup.h"
#include "engine/widgets/Graphic.h"
#include "engine/widgets/WidgetMotion.h"
#include "ui/base/UIPopupAnimator.h"

static const EntryKind<UIPopupAnimation, UIPopupDefaultAnimation, UIPopupSlidingAnimation, UIPopupSlidingClose,
                       UIPopupClosingAnimation, UIPopupGrowingAnimation, UIPopupVanishingAnimation>
    animationKinds;

// Above the upper edge of the window, which covers the screen.
static float OutOfSight(const UIPopupAnimator& window) {
    // For a body placed from the middle: with a window 1920 high and a body of 800 this is 1360,
    // which puts the body's lower edge at 960, just on the window's upper edge.
    return (window.Owner().Find<Rect>()->Size().y + window.Body->Size().y) * 0.5f;
}

Tween UIPopupDefaultAnimation::Play(UIPopupAnimator& window, Tweens& tweens, float durationMultiplier) const {
    static constexpr float Duration = 0.33f, StartScale = 0.5f, WidthPart = 0.82f, Offset = 155.8f;
    // With a multiplier of 1 the width is done after about 0.27 seconds, the height after 0.33,
    // the header after about 0.35 and the close button after about 0.38, so the parts settle one
    // after another.
    const float d = Duration * durationMultiplier;
    const Sequence all = tweens.InOrder();
    if (window.Back)
        all.Insert(0, FadeTo(tweens, *window.Back, window.Back->_tint.a, 0.5f * d).From(0).With(Ease::Linear));
    Object& body = window.Body->Owner();
    all.Insert(0, tweens.Scale(body, Axis::X, 1, WidthPart * d).From(StartScale).With(Ease::OutBack));
    all.Insert(0, tweens.Scale(body, Axis::Y, 1, d).From(StartScale).With(Ease::OutBack));
    const auto rise = [&](const Ref<Rect>& part, float seconds) {
        if (!part) return;
        // Where the part stands now is taken as its goal, so it must be in its resting place when
        // Play is called.
        const float rest = part->AnchoredPosition().y;
        all.Insert(0, MoveTo(tweens, *part, Axis::Y, rest, seconds).From(rest - Offset).With(Ease::OutBack));
    };
    rise(window.Header, 1.05f * d);
    rise(window.CloseButton, 1.15f * d);
    return all;
}

Tween UIPopupSlidingAnimation::Play(UIPopupAnimator& window, Tweens& tweens, float durationMultiplier) const {
    static constexpr float Duration = 0.45f;
    // Read before the tween moves the body, and so it too must be at rest by then.
    const Vec2 rest = window.Body->AnchoredPosition();
    return MoveTo(tweens, *window.Body, rest, Duration * durationMultiplier)
        .From({0, OutOfSight(window)})
        .With(Ease::OutBack);
}

Tween UIPopupSlidingClose::Play(UIPopupAnimator& window, Tweens& tweens, float durationMultiplier) const {
    static constexpr float Duration = 0.4f;
    const float d = Duration * durationMultiplier;
    const Sequence all = tweens.InOrder();
    if (window.Back) all.Insert(0, FadeTo(tweens, *window.Back, 0, 0.5f * d).With(Ease::Linear));
    // Only the height changes, and the body is left above the window, not put back.
    all.Insert(0, MoveTo(tweens, *window.Body, Axis::Y, OutOfSight(window), d).With(Ease::InBack));
    return all;
}

Tween UIPopupClosingAnimation::Play(UIPopupAnimator& window, Tweens& tweens, float durationMultiplier) const {
    const float d = _duration * durationMultiplier;
    const Sequence all = tweens.InOrder();
    all.Insert(0, tweens.Scale(window.Body->Owner(), Vec3(0.2f), d).With({Ease::InBack, 1}));
    if (window.Back) all.Insert(0, FadeTo(tweens, *window.Back, 0, 0.5f * d).With(Ease::Linear));
    // Starts at 0.45 and ends at 0.8 of the time, so the body is gone from sight before it has
    // finished shrinking to a fifth.
    if (window.BodyCanvasGroup)
        all.Insert(0, FadeTo(tweens, *window.BodyCanvasGroup, 0, 0.35f * d).With(Ease::Linear).After(0.45f * d));
    return all;
}

// Shared by the growing and the vanishing animation, which fade equally fast.
static constexpr float GrowingDuration = 0.24f, FadingDuration = 0.15f;

Tween UIPopupGrowingAnimation::Play(UIPopupAnimator& window, Tweens& tweens, float durationMultiplier) const {
    const float fade = FadingDuration * durationMultiplier, grow = GrowingDuration * durationMultiplier;
    const Sequence all = tweens.InOrder();
    // The goal is the opacity that Back has at the call, so it must not be faded out by then.
    if (window.Back) all.Insert(0, FadeTo(tweens, *window.Back, window.Back->_tint.a, fade).From(0));
    // The goal is a plain 1, which also brings back a body that an earlier closing faded to 0.
    if (window.BodyCanvasGroup) all.Insert(0, FadeTo(tweens, *window.BodyCanvasGroup, 1, fade).From(0));
    all.Insert(0, tweens.Scale(window.Body->Owner(), Vec3(1), grow).From(Vec3(0)).With(Ease::OutBack));
    return all;
}

Tween UIPopupVanishingAnimation::Play(UIPopupAnimator& window, Tweens& tweens, float durationMultiplier) const {
    // With the default duration the fade takes 0.15 of the 0.24 seconds, so the last of the
    // shrinking isn't seen if the body has a group.
    const float fade = FadingDuration * durationMultiplier, shrink = _duration * durationMultiplier;
    const Sequence all = tweens.InOrder();
    if (window.Back) all.Insert(0, FadeTo(tweens, *window.Back, 0, fade));
    if (window.BodyCanvasGroup) all.Insert(0, FadeTo(tweens, *window.BodyCanvasGroup, 0, fade));
    all.Insert(0, tweens.Scale(window.Body->Owner(), Vec3(0), shrink));
    return all;
}
