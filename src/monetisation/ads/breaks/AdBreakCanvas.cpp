#include "monetisation/ads/breaks/AdBreakCanvas.h"

#include "core/texts/DoubleConverter.h"
#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/widgets/CanvasGroup.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/WidgetMotion.h"
#include "monetisation/ads/breaks/InterstitialRewardCalculator.h"
#include "monetisation/ads/breaks/MInterstitials.h"
#include "rewards/GemPromise.h"
#include "rewards/Reward.h"

static const ContentKind<AdBreakCanvas> adBreakCanvasKind;

static constexpr double FadeTime = 0.4; // seconds

void AdBreakCanvas::Construct() { _needs->mInterstitials.RegisterAdBreak(*this); }

AdBreakGift AdBreakCanvas::ChooseGift() const { return _needs->interstitialRewardCalculator.CalculateReward(); }

void AdBreakCanvas::AnimateAdBreakCanvas(std::function<void()> onComplete, AdBreakGift gift) {
    _promised = gift;
    _following = _needs->gemPromise.Times().Subscribe([this](int times) { ShowGift(times); });
    Owner().SetActive(true);
    FadeTo(_needs->tweens, *_fader, 1, FadeTime).From(0);
    _needs->tweens.Scale(*_image, Vec3(1), FadeTime).From(Vec3(0)).With(Ease::OutBack).After(0.35);
    _needs->tweens.InOrder()
        .Pause(static_cast<double>(_adBreakTimeout))
        .Call([this, onComplete = std::move(onComplete)] {
            _following = {};
            onComplete();
        })
        .On(*this);
}

void AdBreakCanvas::ShowGift(int gemTimes) {
    _gemTimes = gemTimes;
    const bool isMoney = _promised.money > 0;
    _gift->SetActive(isMoney || _promised.gems > 0);
    _giftIcon->SetIcon(isMoney ? "Coin" : "Gem");
    _giftAmountText->SetText(isMoney ? DoubleConverter::ToPrettyString(_promised.money)
                                     : std::to_string(_promised.gems * gemTimes));
}

void AdBreakCanvas::HideAdBreakCanvas() {
    if (!Owner().IsActive()) return;
    GiveGift();
    _image->SetLocalScale(Vec3(0)); // its gift is on its way: nothing covers what opens now
    FadeTo(_needs->tweens, *_fader, 0, FadeTime).Then([this] { Owner().SetActive(false); });
}

// What was shown, once.
void AdBreakCanvas::GiveGift() {
    const GemPromise::Kept kept(_needs->gemPromise, _gemTimes);
    const AdBreakGift gift = std::exchange(_promised, {});
    if (gift.money > 0)
        MoneyReward(gift.money).Give(_needs->rewardEvents, &_giftIcon->Owner(), {});
    else if (gift.gems > 0)
        GemsReward(gift.gems, GemRewardSource::ad_break).Give(_needs->rewardEvents, &_giftIcon->Owner(), {});
}
