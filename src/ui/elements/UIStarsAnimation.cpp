/*
 * Runs an endless routine that lights the stars in turn. Wake notes their places, and Light shifts
 * a star from there, turns it and lets it grow and shrink. Lights overlap, as one lasts 1.01
 * seconds and the next star follows after about 0.21 by default.
 */
#include "ui/elements/UIStarsAnimation.h"

#include "engine/content/ContentKind.h"
#include "engine/frame/Random.h"
#include "engine/motion/Tweens.h"
#include "engine/widgets/Rect.h"

static const ContentKind<UIStarsAnimation> uIStarsAnimationKind;

static constexpr const char* TwinkleRule = "Twinkle";

void UIStarsAnimation::Wake() {
    // Shifts start from these places, or they would add up from round to round.
    for (const Ref<Rect>& star : _stars) _homes.push_back(star->AnchoredPosition());
}

void UIStarsAnimation::Enable() { StartRoutine("twinkle", Twinkle()); }

Task<> UIStarsAnimation::Twinkle() {
    static constexpr float Sooner = 0.05f; // seconds, or later
    for (const Ref<Rect>& star : _stars) {
        // Tweens from an earlier run could still be scaling the stars that are hidden here.
        _needs->tweens.Kill(star->Owner());
        star->Owner().SetLocalScale(Vec3(0));
    }
    co_await Seconds{_startDelay};
    // Without stars the loop ends before it would divide by their number.
    for (std::size_t next = 0; !_stars.empty(); next = (next + 1) % _stars.size()) {
        Light(next);
        co_await Seconds{_needs->random.Range(TwinkleRule, _delayBetweenStars - Sooner, _delayBetweenStars + Sooner)};
    }
}

void UIStarsAnimation::Light(std::size_t star) const {
    static constexpr float Duration = 1.01f, Off = 18; // seconds, units
    static constexpr double Half = 0.505;
    Random& random = _needs->random;
    Tweens& tweens = _needs->tweens;
    Object& object = _stars[star]->Owner();
    _stars[star]->SetAnchoredPosition(_homes[star] + Vec2(0, random.Range(TwinkleRule, -Off, Off)));
    // From 1.11 to 1.21 seconds, longer than the scaling, so a star never stands still while it
    // can be seen.
    const float turning = random.Range(TwinkleRule, 1.1f * Duration, 1.2f * Duration);
    tweens.TurnBy(object, {0, 0, 180}, static_cast<double>(turning)).ForShow();
    tweens.InOrder()
        .Append(tweens.Scale(object, Vec3(1), Half).From(Vec3(0.03f)))
        .Append(tweens.Scale(object, Vec3(0), Half))
        .On(object)
        .ForShow();
}
