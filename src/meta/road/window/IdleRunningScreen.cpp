/*
 * Shows the screen over the street, locks or frees its exit, fades it out, and lets reward amounts
 * rise over it. Opening resets what the last showing may have left behind: the opacity and the
 * exit lock. A close request passes through the lock before Exited is raised, and amounts are
 * borrowed from a pool for one animation each.
 */
#include "meta/road/window/IdleRunningScreen.h"

#include "core/pool/MPool.h"
#include "core/texts/DoubleConverter.h"
#include "core/texts/Texts.h"
#include "economy/investcoins/InvestCoinsUI.h"
#include "economy/money/MoneyUI.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/CanvasGroup.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/SwitchToRectTransform.h"
#include "engine/widgets/WidgetMotion.h"
#include "meta/road/window/CurrencyUIAnimator.h"
#include "meta/road/window/IdleRunningAccelerationButton.h"
#include "meta/road/window/MetaBubbleController.h"
#include "meta/running/IdleRunningProgress.h"

static const ContentKind<IdleRunningScreen> idleRunningScreenKind;

void IdleRunningScreen::OnOpened() {
    Window::OnOpened();
    // AnimateHiding leaves the group at 0, so a screen opened again would stay invisible without
    // this.
    _mainCG->_alpha = 1;
    SetExitLocked(false);
    // Levels count from zero, so level 0 is shown as 1.
    _levelDescription->SetText(_needs->texts.Get("dash_number", _needs->idleRunningProgress.CurrentLevel().Get() + 1));
}

void IdleRunningScreen::SetExitLocked(bool isLocked) {
    _canExit = !isLocked;
    _leave->SetActive(_canExit);
}

void IdleRunningScreen::CloseByButton() {
    if (_canExit) Exited.Raise();
}

Rect* IdleRunningScreen::InvestCoinTarget() { return &_investCoinUI->MoneyParentRect(); }
Rect* IdleRunningScreen::MoneyTarget() { return &_moneyUI->MoneyParentRect(); }

Tween IdleRunningScreen::AnimateHiding(double duration) {
    return FadeTo(_needs->tweens, *_mainCG, 0, duration).With(Ease::Linear);
}

// The steps overlap: it grows from 0 to 0.3 seconds, rises 190 units from 0 to 1.4, and fades from
// 1.0 to 1.4. Only then does it go back to the pool.
void IdleRunningScreen::ShowParticle(Vec2 onScreen, double reward) {
    static constexpr double Seconds = 1.4;
    Tweens& tweens = _needs->tweens;
    PooledBehaviour& amount = _needs->mPool.Get(_particle, {.parent = &_particlePoint->Owner()});
    Rect& rect = *amount.Owner().Find<Rect>();
    const Vec2 from = SwitchToRectTransform(onScreen, _particlePoint->Owner());
    rect.SetAnchoredPosition(from);
    amount.Owner().FindBelow<Label>()->SetText("+" + DoubleConverter::ToPrettyString(reward));
    auto& group = *amount.Owner().Find<CanvasGroup>();
    // A pooled amount may come back with the alpha 0 of its last fade.
    group._alpha = 1;
    tweens.InOrder()
        .Append(tweens.Scale(amount.Owner(), Vec3(1), 0.3).From(Vec3(0.3f)).With(Ease::OutBack).ForShow())
        .Insert(0, MoveTo(tweens, rect, from + Vec2(0, 190), Seconds).With(Ease::OutCubic).ForShow())
        .Insert(Seconds - 0.4, FadeTo(tweens, group, 0, 0.4).ForShow())
        .Then([&amount] { amount.ReturnToPool(); })
        .On(amount);
}
