/*
 * Works out how large and how full the bar is from the game time since the work began, so nothing
 * has to be updated from frame to frame. Hide moves that beginning infinitely far back, which
 * makes Size give 0.
 */
#include "park/characters/CharacterProgressBar.h"

#include <algorithm>

#include "engine/content/ContentKind.h"
#include "engine/frame/Clock.h"
#include "engine/motion/Ease.h"
#include "engine/scene/Math.h"

static const ContentKind<CharacterProgressBar> characterProgressBarKind;

float CharacterProgressBar::Size() const {
    static constexpr float Small = 0.1f, Full = 0.75f;
    static constexpr double Changing = 0.2; // seconds
    const double now = _needs->clock.GameTime() - _began, left = _duration + Changing - now;
    if (left <= 0) return 0;
    // With a duration of 2 it shrinks from second 2 to 2.2; at 2.1 the easing is halfway through.
    if (left < Changing) return Full * (1 - Evaluate(BezierEase::InSine, static_cast<float>(1 - left / Changing)));
    const auto grown = static_cast<float>(std::min(now / Changing, 1.));
    return glm::mix(Small, Full, Evaluate(BezierEase::OutSine, grown));
}

float CharacterProgressBar::Percent() const {
    const double worked = _needs->clock.GameTime() - _began;
    // A duration of 0 gives 1 and is never divided by.
    return worked < _duration ? static_cast<float>(worked / _duration) : 1;
}

void CharacterProgressBar::SetProcessing(float duration) {
    _began = _needs->clock.GameTime();
    _duration = static_cast<double>(duration);
}
