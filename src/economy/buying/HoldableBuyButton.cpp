/*
 * Buys once on press, then repeats at shrinking intervals until release, closing or disabling.
 * Each press starts a routine tied to _holding, and Stop() cancels it and resets the count.
 * UpgradeReactor listens to Bought and makes the price jump.
 */
#include "economy/buying/HoldableBuyButton.h"

#include "engine/content/ContentKind.h"
#include "engine/motion/Tweens.h"
#include "engine/scene/Numbers.h"
#include "engine/scene/Object.h"
#include "engine/scene/Scene.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Rect.h"

static const ContentKind<HoldableBuyButton> holdableBuyButtonKind;
static const ContentKind<UpgradeReactor> upgradeReactorKind;

void HoldableBuyButton::Listen() {
    Stop();
    _lifetimeDisposables.Add(Button().PointerDown.Subscribe([this] { OnPointerDown(); }));
    _lifetimeDisposables.Add(Button().PointerUp.Subscribe([this] { Stop(); }));
}

void HoldableBuyButton::OnClosed() {
    BuyButton::OnClosed();
    Stop();
}

void HoldableBuyButton::OnPointerDown() {
    _holding.Cancel(); // by another finger
    _holding = CancelSource(WhileActive());
    // Started before the click: if that closes the button, Stop() finds this routine and cancels
    // it. The other way round, it would start after closing and go on buying.
    In().routines.Start("hold to buy", _holding.Token(), ClickRoutine());
    OnClick(); // which may close the button
}

void HoldableBuyButton::Stop() {
    _holding.Cancel();
    _clickCount = 0;
    _isPushed = false;
}

float HoldableBuyButton::GetTime(int repeats) const {
    const Settings& s = _settingsB;
    const float part = Remap(static_cast<float>(repeats), 0, s.AccelerationTime, 0, 1, s.AccelerationCurve);
    // Where the curve gives 0.5, the default times make 0.5 s and 0.1 s into a wait of 0.3 s.
    return glm::mix(s.StartTime, s.EndTime, part);
}

// Goes on when the money is short: it buys again as soon as that suffices.
Task<> HoldableBuyButton::ClickRoutine() {
    for (;;) {
        co_await Seconds{GetTime(_clickCount)};
        // Both are set before the click, so that listeners to Bought already see a repeated
        // purchase.
        _isPushed = true;
        ++_clickCount;
        OnClick();
    }
}

void UpgradeReactor::Wake() {
    _lifetime.Add(Owner().Find<HoldableBuyButton>()->Bought.Subscribe([this] {
        // Fast purchases can interrupt a running jump; without the reset, the next would start
        // from a scale left halfway.
        _needs->tweens.Kill(*_tmp);
        _tmp->SetLocalScale(Vec3(1));
        _needs->tweens.PunchScale(*_tmp, _punchVec, _punchDur, _punchVib, 1);
    }));
}
