#include "ui/elements/ButtonUpscaler.h"

#include "engine/content/ContentKind.h"
#include "engine/motion/Tweens.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Button.h"

static const ContentKind<ButtonUpscaler> buttonUpscalerKind;
static const ContentKind<ButtonUpscalerWithBounce> buttonUpscalerWithBounceKind;
static const ContentKind<ButtonUpscalerWithRotation> buttonUpscalerWithRotationKind;

void ButtonUpscaler::Wake() {
    auto* button = Owner().Find<Button>();
    if (!button) return;
    _lifetime.Add(button->PointerDown.Subscribe([this] { OnPress(); }));
    _lifetime.Add(button->PointerUp.Subscribe([this] { OnRelease(); }));
}

void ButtonUpscaler::Enable() { _target->SetLocalScale(Vec3(1)); }

void ButtonUpscaler::Disable() {
    _needs->tweens.Kill(*this);
    if (_target) _target->SetLocalScale(Vec3(1));
}

void ButtonUpscaler::ScaleTo(float scale) {
    _needs->tweens.Kill(*this);
    _needs->tweens.Scale(*_target, Vec3(scale), 0.2).On(*this);
}

void ButtonUpscaler::OnPress() {
    if (!_isLocked) ScaleTo(_scale);
}

void ButtonUpscaler::OnRelease() {
    if (!_isLocked) ScaleTo(1);
}

void ButtonUpscalerWithBounce::Enable() {
    _startScale = _target->LocalScale();
    TryStartBounce();
}

void ButtonUpscalerWithBounce::Disable() {
    StopBounce();
    _needs->tweens.Kill(*this);
}

void ButtonUpscalerWithBounce::SetBounceCondition(const Reactive<bool>& condition) {
    _lifetime.Add(condition.Subscribe([this](bool holds) {
        _bounceCondition = holds;
        holds ? TryStartBounce() : StopBounce();
    }));
}

void ButtonUpscalerWithBounce::TryStartBounce() {
    if (!_bounceCondition || _upgradeButtonSequence.IsPlaying() || !Owner().IsActive()) return;
    _startScale = _target->LocalScale();
    const double half = _bounceDuration / 2;
    _upgradeButtonSequence =
        _needs->tweens.InOrder()
            .Append(_needs->tweens.Scale(*_target, _startScale * _bounceScale, half).With(Ease::OutQuad))
            .Append(_needs->tweens.Scale(*_target, _startScale, half))
            .Forever()
            .After(_bounceDelay);
}

void ButtonUpscalerWithBounce::StopBounce() {
    _upgradeButtonSequence.Kill();
    if (_target && _startScale != Vec3(0)) _target->SetLocalScale(_startScale);
}

void ButtonUpscalerWithBounce::OnPress() {
    StopBounce(); // first: it puts the size back
    ButtonUpscaler::OnPress();
}

void ButtonUpscalerWithBounce::OnRelease() {
    ButtonUpscaler::OnRelease();
    if (!_bounceCondition) return;
    _needs->tweens.Wait(0.2).Then([this] { TryStartBounce(); }).On(*this); // once it is back at its size
}

void ButtonUpscalerWithRotation::Enable() {
    ButtonUpscaler::Enable();
    TryStartBounce();
}

void ButtonUpscalerWithRotation::Disable() {
    ButtonUpscaler::Disable();
    StopBounce();
}

void ButtonUpscalerWithRotation::SetBounceCondition(const Reactive<bool>& condition) {
    _lifetime.Add(condition.Subscribe([this](bool holds) {
        _bounceCondition = holds;
        holds ? TryStartBounce() : StopBounce();
    }));
}

void ButtonUpscalerWithRotation::TryStartBounce() {
    static constexpr double Delay = 1.9, Half = 0.22; // seconds
    if (!_bounceCondition || !Owner().IsActive()) return;
    Tweens& tweens = _needs->tweens;
    if (!_upgradeButtonSequence.IsPlaying())
        _upgradeButtonSequence = tweens.InOrder()
                                     .Pause(Delay)
                                     .Append(tweens.Scale(*_target, Vec3(_bounceScale), Half).With(Ease::OutQuad))
                                     .Append(tweens.Scale(*_target, Vec3(1), Half))
                                     .Forever();
    if (_rotateButtonSequence.IsPlaying()) return;
    const auto turn = [&](float angle, BezierEase ease) {
        return tweens.Turn(*_target, Turned({0, 0, angle}), Half).With(ease);
    };
    _rotateButtonSequence = tweens.InOrder()
                                .Append(turn(_angleOffset, Ease::OutSine))
                                .Append(turn(0, Ease::InSine))
                                .Append(turn(-_angleOffset, Ease::OutSine))
                                .Append(turn(0, Ease::InSine))
                                .Forever();
}

void ButtonUpscalerWithRotation::StopBounce() {
    _upgradeButtonSequence.Kill();
    _rotateButtonSequence.Kill();
    if (!_target) return;
    _target->SetLocalScale(Vec3(1));
    _target->SetLocalRotation({1, 0, 0, 0});
}

void ButtonUpscalerWithRotation::OnPress() {
    StopBounce();
    ButtonUpscaler::OnPress();
}

void ButtonUpscalerWithRotation::OnRelease() {
    ButtonUpscaler::OnRelease();
    TryStartBounce();
}
