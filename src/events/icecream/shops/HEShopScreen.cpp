/*
 * Runs a shop window that offers ice cream for watching an ad or for gems, beside packs bought
 * with money. Opening it fills the cards from the event's config and ends in UpdateButtons, which
 * asks the exchange for its state and shows either the ad button or the countdown. Update checks
 * in each frame whether that state has moved on and calls UpdateButtons again only when it has.
 */
#include "events/icecream/shops/HEShopScreen.h"

#include "core/texts/Texts.h"
#include "core/texts/TimeTexts.h"
#include "economy/gems/GemsUI.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Rect.h"
#include "events/icecream/HybridEventBalanceLabel.h"
#include "events/icecream/MHybridEvent.h"
#include "monetisation/ads/UIRewardedButton.h"
#include "monetisation/offers/OfferContents.h"
#include "monetisation/purchases/ShopIAPButton.h"
#include "monetisation/shop/GemShopBuyButton.h"

static const ContentKind<HEShopScreen> heShopScreenKind;

void HEShopScreen::OnOpened() {
    IapShopWindow::OnOpened();
    const HEExchangeConfig& exchange = _needs->mHybridEvent.Config()._exchange;
    _swapText->SetText(fmt::format("+{}", exchange._swapIceCream));
    _buyIceButton->OnOpened({static_cast<float>(exchange._swapGemCurrency),
                             [this] { _needs->mHybridEvent.Exchange().SwapGems(_swapStartPoint.Get()); }});
    // Each pack needs an OfferContents below it, since the result is used unchecked.
    for (const ShopIAPButton* pack : Owner().FindAllBelow<ShopIAPButton>())
        pack->Owner().FindBelow<OfferContents>()->Show(pack->Rewards());
    UpdateButtons();
}

void HEShopScreen::OnClosed() {
    IapShopWindow::OnClosed();
    _buyIceButton->OnClosed();
}

void HEShopScreen::Update() {
    IapShopWindow::Update();
    const double left = _needs->mHybridEvent.Exchange().GetCooldownLeft();
    if (left > 0) _lockTimer->SetText(FormatTimeHHMMSS(static_cast<float>(left)));
    // The card is redone when the cooldown starts or ends, or when the offer on it belongs to
    // another day.
    if (_timerInProgress != (left > 0) || _offer.day != Today(_needs->clock)) UpdateButtons();
}

void HEShopScreen::UpdateButtons() {
    HEExchange& exchange = _needs->mHybridEvent.Exchange();
    // This comes first, because the offer, attempts and lock state are read after it.
    exchange.Refresh();
    _timerInProgress = !exchange.HasOffer().Get();
    _rewardedIceCreamButton->Owner().SetActive(!_timerInProgress);
    _lockedIceCreamButton->SetActive(_timerInProgress);
    _offer = exchange.NextOffer();
    _currencyText->SetText(fmt::format("+{}", _offer.iceCream));
    // With 5 attempts at most and 2 used, the text gets 3 and 5.
    _availableText->SetText(
        _needs->texts.Get("Available", exchange.MostAttempts() - exchange.Attempts(), exchange.MostAttempts()));
    if (_timerInProgress) return;
    // The offer is captured by value, so the ad pays out what this button was set up with, even if
    // _offer has changed since.
    _rewardedIceCreamButton->Initialize([this, &exchange, offer = _offer] {
        exchange.GiveForAd(offer, _rewardedStartPoint.Get());
        UpdateButtons();
    });
    _rewardedIceCreamButton->PingAdViewInteraction(false);
}

Rect* HEShopScreen::IceCreamTarget() { return &_balanceLabel->MoneyParentRect(); }
Rect* HEShopScreen::GemsTarget() { return &_gemsUI->MoneyParentRect(); }
CountingBalance* HEShopScreen::HybridEventBalanceLabel() { return _balanceLabel.Get(); }
