/*
 * Shows one treat of the soft shop and passes clicks on to that shop. Show ties the row to an
 * index in the config and sets what stays fixed, while Refresh can be called again and again for
 * what changes: state, time left and stock.
 */
#include "events/icecream/shops/HESoftShopPlacement.h"

#include "core/texts/Texts.h"
#include "core/texts/TimeTexts.h"
#include "engine/content/ContentKind.h"
#include "engine/motion/Tweens.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "events/icecream/MHybridEvent.h"
#include "monetisation/gemoffers/ShopGemOffer.h"
#include "monetisation/offers/OfferContents.h"

static const ContentKind<HESoftShopPlacement> heSoftShopPlacementKind;

void HESoftShopPlacement::Wake() {
    // The index is read at the click, so one subscription serves whatever Show sets later.
    _lifetime.Add(
        _buyButton->Clicked.Subscribe([this] { _needs->mHybridEvent.SoftShop().Buy(_index, &_preview->Owner()); }));
}

void HESoftShopPlacement::Show(int index) {
    // Refresh below looks everything up by this index, so it has to be set first.
    _index = index;
    const HybridEventConfig& config = _needs->mHybridEvent.Config();
    const HESoftShopPlacementConfig& placement = config._softShop[static_cast<std::size_t>(index)];
    _preview->Show(*placement.Reward);
    _priceIcon->SetActive(placement.Price > 0);
    if (placement.Price > 0)
        _priceLabel->SetText(std::to_string(placement.Price));
    else
        _priceLabel->SetTerm("Free");
    _requiredLevelLabel->SetText(_needs->texts.Get("IceCreamStep", config.RequiredLevel(index)));
    Refresh();
}

void HESoftShopPlacement::Refresh() {
    const HESoftShop& shop = _needs->mHybridEvent.SoftShop();
    const HESoftShopPlacementConfig& placement =
        _needs->mHybridEvent.Config()._softShop[static_cast<std::size_t>(_index)];
    const bool isOpen = shop.IsOpen(_index), isRunning = shop.IsRunning(_index), canBuy = shop.CanBuy(_index);
    // Exactly one of these three is shown: closed, working, or for sale.
    _closed->SetActive(!isOpen);
    _activeButton->SetActive(isOpen && isRunning);
    _buyButton->Owner().SetActive(isOpen && !isRunning);
    _buyButton->SetInteractable(canBuy);
    _notificator->SetActive(canBuy);
    // A running offer with limited stock gives time, comma, amount. With only one of them there is
    // no comma, and with neither the label is empty.
    std::string left;
    if (const ShopGemOffer* offer = shop.Offer(_index)) left = FormatTimeMMSS(offer->Seconds);
    if (placement.LimitedAmount && !left.empty()) left += ", ";
    if (placement.LimitedAmount)
        left += _needs->texts.Get("Available", shop.AvailableAmount(_index), placement.AvailableAmount);
    _availableAmountLabel->SetText(left);
}

void HESoftShopPlacement::Deactivate() {
    _notificator->SetActive(false);
    ShowArrow(false);
    // Nothing more can be bought from the row while it shrinks.
    _buyButton->SetInteractable(false);
    _needs->tweens.Scale(Owner(), Vec3(0.25f), 0.33)
        .With(Ease::InSine)
        .Then([this] { Owner().SetActive(false); })
        .On(*this);
}
