#include "economy/boost/IncomeOfferUINotificator.h"

#include "economy/boost/IncomeBoostOfferNotificator.h"
#include "engine/content/ContentKind.h"
#include "engine/motion/Tweens.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"

static const ContentKind<IncomeOfferUINotificator> incomeOfferUINotificatorKind;

void IncomeOfferUINotificator::Construct(IncomeBoostOfferNotificator& notificator) {
    notificator.RewardsFlyFrom = _rewardIcon->Owner();
    _lifetime.Add(notificator.Promised.Subscribe(
        [this](const std::string& reward, const std::string& icon) { Show(reward, icon); }));
    _lifetime.Add(notificator.Hidden.Subscribe([this] { Hide(); }));
    _lifetime.Add(_selfButton->Clicked.Subscribe([this] { _rewardedButton->Click(); }));
}

void IncomeOfferUINotificator::Show(const std::string& reward, const std::string& icon) {
    _rewardText->SetText("+" + reward);
    _rewardIcon->SetIcon(icon);
    _moving.Kill();
    Owner().SetActive(true);
    _moving = _needs->tweens.Scale(Owner(), Vec3(1), 0.5).From(Vec3(0.1f)).With(Ease::OutBack);
}

void IncomeOfferUINotificator::Hide() {
    _moving.Kill();
    _moving = _needs->tweens.Scale(Owner(), Vec3(0), 0.5).With(Ease::InBack);
    _moving.Then([this] { Owner().SetActive(false); });
}
