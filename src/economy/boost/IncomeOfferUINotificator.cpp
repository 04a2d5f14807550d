/*
 * Drives a bubble by the signals of its notificator: a promise sets icon and time and pops it up,
 * an amount sets the text, and Hidden shrinks it away. Update only counts the shown time down, so
 * reaching zero doesn't hide the bubble; that waits for the signal. Growing and shrinking share
 * _moving, and each kills the other before it starts.
 */
#include "economy/boost/IncomeOfferUINotificator.h"

#include <cmath>

#include "core/texts/TimeTexts.h"
#include "economy/boost/IncomeBoostOfferNotificator.h"
#include "engine/content/ContentKind.h"
#include "engine/frame/Clock.h"
#include "engine/motion/Tweens.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"

static const ContentKind<IncomeOfferUINotificator> incomeOfferUINotificatorKind;

void IncomeOfferUINotificator::Construct(IncomeBoostOfferNotificator& notificator) {
    notificator.RewardsFlyFrom = _rewardIcon->Owner();
    notificator.TakenBy = _rewardedButton;
    _lifetime.Add(notificator.Promised.Subscribe(
        [this, &notificator](const std::string& icon) { Show(icon, notificator._onScreenTime); }));
    _lifetime.Add(notificator.Amount.Subscribe([this](const std::string& amount) { _rewardText->SetText(amount); }));
    _lifetime.Add(notificator.Hidden.Subscribe([this] { Hide(); }));
    // Passes a tap on the bubble to the button that was handed over as TakenBy, so both taps go
    // the same way.
    _lifetime.Add(_selfButton->Clicked.Subscribe([this] { _rewardedButton->Click(); }));
}

void IncomeOfferUINotificator::Show(const std::string& icon, float seconds) {
    _duration = seconds;
    _timeLeft->SetText(FormatTimeMMSS(seconds));
    _rewardIcon->SetIcon(icon);
    // A shrink begun by Hide may still be under way, and would pull at the same scale.
    _moving.Kill();
    Owner().SetActive(true);
    _moving = _needs->tweens.Scale(Owner(), Vec3(1), 0.5).From(Vec3(0.1f)).With(Ease::OutBack);
}

void IncomeOfferUINotificator::Update() {
    if (_duration <= 0) return;
    _duration -= _needs->clock.DeltaTime();
    if (_duration > 0) _timeLeft->SetText(FormatTimeMMSS(std::ceil(_duration))); // as it goes, it still says 1
}

void IncomeOfferUINotificator::Hide() {
    _moving.Kill();
    _moving = _needs->tweens.Scale(Owner(), Vec3(0), 0.5).With(Ease::InBack);
    _moving.Then([this] { Owner().SetActive(false); });
}
