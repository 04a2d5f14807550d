/*
 * Builds one endless sequence on Enable: wait, put the shine at its start, sweep it to the end
 * and, if wanted, let the object jump. Disable kills it and restores the start position and scale.
 */
#include "ui/elements/UIBlinkAnimation.h"

#include "engine/content/ContentKind.h"
#include "engine/frame/Random.h"
#include "engine/widgets/WidgetMotion.h"

static const ContentKind<UIBlinkAnimation> uIBlinkAnimationKind;

void UIBlinkAnimation::Enable() {
    if (_blinkSequence.IsPlaying()) return;
    static constexpr const char* Rule = "Shine";
    // Drawn once for each start, not for each round: 3.6 seconds become 3.06 to 4.14, and then
    // stay so.
    const float delay = _randomizeDelay ? _needs->random.Range(Rule, 0.85f, 1.15f) * _blinkDelay : _blinkDelay;
    const float duration = _needs->random.Range(Rule, 0.96f, 1.05f) * _blinkDuration;
    const Sequence sweep = _needs->tweens.InOrder();
    // Done in every round, as the sweep before left the shine at its end.
    sweep.Pause(static_cast<double>(delay)).Call([this] {
        _blink->SetAnchoredPosition(_startPosition);
        _blink->Owner().SetActive(true);
        OnStart.Raise();
    });
    sweep.Append(MoveTo(_needs->tweens, *_blink, _endPosition, static_cast<double>(duration)).With(Ease::InQuad));
    if (_scaleAfterEnd) {
        sweep.Append(_needs->tweens.Scale(Owner(), Vec3(1.03f), 0.12).With(Ease::OutCubic));
        sweep.Append(_needs->tweens.Scale(Owner(), Vec3(1), 0.14).With(Ease::InSine));
    }
    sweep.Forever().On(*this);
    _blinkSequence = sweep;
}

void UIBlinkAnimation::Disable() {
    _blinkSequence.Kill();
    // The sequence may have been stopped in mid-jump, with the object still enlarged.
    if (_scaleAfterEnd) Owner().SetLocalScale(Vec3(1));
    if (_blink) _blink->SetAnchoredPosition(_startPosition);
}
