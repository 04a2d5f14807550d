/*
 * Gives one button two meanings: it buys a dash while the level is unfinished, and raises
 * Transited once it is completed. The meaning isn't stored but asked for at each update and click.
 * A new price or a completed level goes through UpdateLook, which sets the texts and then calls
 * UpdateState; money and IsEndingNow change only whether the button can be pressed, so they go to
 * UpdateState directly.
 */
#include "meta/road/window/IdleRunningAccelerationButton.h"

#include "core/stats/LevelStats.h"
#include "core/texts/DoubleConverter.h"
#include "engine/content/ContentKind.h"
#include "engine/motion/Tweens.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/ChangesMeaning.h"
#include "engine/widgets/Label.h"
#include "meta/running/DashBalance.h"
#include "meta/running/Dashes.h"
#include "meta/running/IdleRunningProgress.h"

static const ContentKind<IdleRunningAccelerationButton> idleRunningAccelerationButtonKind;

static constexpr float Hidden = 0.2f; // its size then

bool IdleRunningAccelerationButton::IsLevelCompleted() const {
    return _needs->idleRunningProgress.IsLevelCompleted().Get();
}

double IdleRunningAccelerationButton::Cost() const { return _needs->dashBalance.AccelerationPrice().Get(); }

// False once the level is completed, since a click then buys nothing.
bool IdleRunningAccelerationButton::IsTooDear() const {
    return !IsLevelCompleted() && !DoubleConverter::Covers(_needs->levelStats.Money.Get(), Cost());
}

void IdleRunningAccelerationButton::Enable() {
    ChangesMeaning::Of(*_button).now = [this] { return IsLevelCompleted(); };
    // A lock or the zero size that Hide leaves would otherwise last into the next time it is
    // enabled.
    _isLocked = false;
    Owner().SetLocalScale(Vec3(1));
    _enabled.Add(_needs->dashBalance.AccelerationPrice().Subscribe([this](double) { UpdateLook(); }));
    _enabled.Add(_needs->idleRunningProgress.IsLevelCompleted().SubscribeChanges([this](bool) { UpdateLook(); }));
    _enabled.Add(IsEndingNow.SubscribeChanges([this](bool) { UpdateState(); }));
    _enabled.Add(_needs->levelStats.Money.SubscribeChanges([this](double) { UpdateState(); }));
    _enabled.Add(_button->Clicked.Subscribe([this] { OnClick(); }));
}

void IdleRunningAccelerationButton::UpdateLook() const {
    _buttonLabel->SetTerm(IsLevelCompleted() ? "Enter" : "Dash");
    _accelerationLabel->SetActive(!IsLevelCompleted());
    _accelerationPriceTMP->SetText(DoubleConverter::ToPrettyString(Cost(), {.showSmallAmounts = false}));
    UpdateState();
}

void IdleRunningAccelerationButton::UpdateState() const {
    _button->SetInteractable(IsLevelCompleted() ? !IsEndingNow.Get() : !IsTooDear());
}

void IdleRunningAccelerationButton::OnClick() {
    // The lock is looked at only here, so a locked button looks no different.
    if (_isLocked) return;
    if (!IsLevelCompleted())
        _needs->dashes.Buy();
    else if (!IsEndingNow.Get())
        Transited.Raise();
}

void IdleRunningAccelerationButton::SetLockTo(bool isLocked) { _isLocked = isLocked; }

void IdleRunningAccelerationButton::Show() {
    // Ends a Hide still under way, whose last step would set the size to 0.
    _needs->tweens.Kill(Owner());
    _needs->tweens.Scale(Owner(), Vec3(1), 0.3).From(Vec3(Hidden)).With({Ease::OutBack, 2}).While(WhileActive());
}

// Shrinks to the size from which Show grows, and only then drops to 0.
void IdleRunningAccelerationButton::Hide() {
    _needs->tweens.Kill(Owner());
    _needs->tweens.Scale(Owner(), Vec3(Hidden), 0.2)
        .With(Ease::InQuad)
        .Then([this] { Owner().SetLocalScale(Vec3(0)); })
        .While(WhileActive());
}
