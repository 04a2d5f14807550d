/*
 * Turns one offer into the texts, the ad button and the amount of a window, and passes on that the
 * ad was watched. Init keeps a copy of the offer, on which the amount and the progress rest. The
 * window gives nothing itself: it raises Taken, and whoever listens answers with UpdateProgress,
 * which closes it.
 */
#include "monetisation/investor/InvestorPopup.h"

#include "core/texts/DoubleConverter.h"
#include "core/texts/Texts.h"
#include "economy/income/IncomeBoosts.h"
#include "economy/income/MIncome.h"
#include "economy/speed/MSpeed.h"
#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Rect.h"
#include "monetisation/ads/UIRewardedButton.h"
#include "monetisation/investor/UIInvestorProgress.h"
#include "monetisation/investor/UIInvestorView.h"
#include "monetisation/purchases/MNonConsumables.h"
#include "rewards/GemPromise.h"

static const ContentKind<InvestorPopup> investorPopupKind;

void InvestorPopup::Init(const InvestorOffer& offer) {
    _offer = offer;
    const bool isGems = offer.gems > 0;
    _topLabel->SetTerm(offer.IsSpecial() ? "InvestorSpecial" : "InvestorTitle");
    _midLabel->SetTerm(isGems ? "InvestorGems" : "InvestorMoney");
    if (offer.isInCandyShop) {
        _rewardedButton->_adViewType = isGems ? AdViewType::CandyShopInvestorGems : AdViewType::CandyShopInvestorMoney;
        _rewardedButton->_placement = isGems ? "candy_shop_investor_gems" : "candy_shop_investor_money";
    } else {
        _rewardedButton->_adViewType = isGems ? AdViewType::InvestorGems : AdViewType::InvestorMoney;
        _rewardedButton->_placement = isGems ? "investor_gems" : "investor_money";
    }
    _investorProgress->Init(offer.viewCount);
    _incomeMultiplierBadge->SetActive(false);
    // Drops the subscription of an earlier offer, or a change of the gem promise could write gems
    // over a money amount.
    _promise = {};
    if (!isGems) return ShowMoney();
    _promise = _needs->gemPromise.Times().Subscribe([this](int times) { ShowGems(times * _offer.gems); });
}

// Twice as much is written as two halves.
void InvestorPopup::ShowGems(int gems) const {
    // The gems of a special offer come in doubled, so the half is exact: 6 gems at a promise of 2
    // make 12, written as 6 + 6.
    const std::string half = std::to_string(gems / 2);
    _view->SetReward(_offer.IsSpecial() ? half + " + " + half : std::to_string(gems));
}

// Above what boosts added stands what it would be without them.
void InvestorPopup::ShowMoney() {
    // With 1200 on a special visit and a multiplier of 2, 600 is written twice, and 300 as the
    // amount without boosts: that of one half, not of the whole.
    const double shown = _offer.IsSpecial() ? _offer.money / 2 : _offer.money;
    const float multiplier = _needs->incomeBoosts.IncomeMultiplier().Get() * _needs->mSpeed.SpeedMultiplier().Get();
    const bool isBoosted = multiplier >= MIncome::ShownAsDoubledFrom;
    _incomeMultiplierBadge->SetActive(isBoosted);
    _incomeMultiplierLabel->SetText(_needs->texts.Get("x{0} activated", fmt::format("{:.1f}", multiplier)));
    _unboosted->SetText(DoubleConverter::ToPrettyString(shown / static_cast<double>(multiplier)));
    const std::string amount = DoubleConverter::CutEmptyDecimalPart(DoubleConverter::ToPrettyString(shown));
    _view->SetReward(_offer.IsSpecial() ? amount + " + " + amount : amount);
}

void InvestorPopup::OnOpened() {
    Window::OnOpened();
    const auto& friendship = _needs->mNonConsumables.GetUnit<UltimateOfferNonConsumable>();
    const bool isFree = friendship.Activated();
    // UpdateProgress switched it off when the last ad was watched.
    _rewardedButton->Owner().SetActive(true);
    _rewardedButton->Initialize([this] { Taken.Raise(&_view->_rewardText->Owner()); });
    _rewardedButton->SetFree(isFree);
    _rewardedButton->PingAdViewInteraction(isFree);
    // Bought while the window is open, the unlock still makes this ad free.
    if (!isFree)
        _openedDisposable.Add(friendship.UnitActivated.SubscribeOnce([this] { _rewardedButton->SetFree(true); }));
}

void InvestorPopup::FadeIn() {
    Window::FadeIn();
    _view->Show(_offer);
    _investorProgress->Show(0.3f);
    PopUp(_topLabel->Owner(), 0.1);
    PopUp(_rewardedButton->Owner(), 0.15);
    PopUp(*_closeButton, 0.5);
}

void InvestorPopup::PopUp(Object& part, double after) const {
    Moving().Kill(part);
    Moving().Scale(part, Vec3(1), 0.4).From(Vec3(0.1f)).With(Ease::OutBack).After(after);
}

void InvestorPopup::UpdateProgress(int viewedCount) {
    // Without the button, no second ad can be taken before the window has closed.
    _rewardedButton->Owner().SetActive(false);
    // None means that the special gift was just taken, so there is no step to show.
    if (viewedCount == 0) return CloseByFade();
    const Sequence step = _investorProgress->UpdateProgress(viewedCount);
    // A step of 2 seconds closes the window after 1.8.
    step.CallAt(step.Length() * 0.9, [this] { CloseByFade(); }).On(*this);
}
