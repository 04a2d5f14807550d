#include "monetisation/shop/cards/ShopGemOfferButton.h"

#include <stdexcept>

#include "core/audio/MVibration.h"
#include "core/texts/IntFormatted.h"
#include "core/texts/Texts.h"
#include "core/texts/TimeTexts.h"
#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Label.h"
#include "monetisation/gemoffers/ShopGemOffer.h"
#include "monetisation/gemoffers/ShopOfferController.h"
#include "monetisation/shop/GemShopBuyButton.h"
#include "ui/elements/SparkleBurst.h"

static const ContentKind<ShopGemOfferButton> shopGemOfferButtonKind;

void ShopGemOfferButton::CheckSettings(const ContentCheck& check) const {
    if (!GemOffersConfig(check.templates).Find(_offer))
        throw ContentError("/_offer", "GemOffers.json has no such Multiplier");
}

const ShopGemOffer& ShopGemOfferButton::Offer() const {
    if (const ShopGemOffer* offer = _needs->gemOffersConfig.Find(_offer)) return *offer;
    throw std::logic_error("no gem offer multiplies income by " + IntFormatted(_offer));
}

void ShopGemOfferButton::OnShopOpened() {
    const ShopGemOffer& offer = Offer();
    _descriptionText->SetText(_needs->texts.Get("GemOfferFor", IntFormatted(offer.Multiplier),
                                                TimerUtility::ConvertToTime(offer.Seconds, true)));
    _buyButton->OnClosed();
    _buyButton->OnOpened({static_cast<float>(offer.Price), [this] { BuyOffer(); }});
    ShowState();
}

void ShopGemOfferButton::OnShopClosed() { _buyButton->OnClosed(); }

void ShopGemOfferButton::ShowState() {
    _isRunning = _needs->shopOfferController.HaveOffer(Offer());
    _activeElement->SetActive(_isRunning);
    _buyButton->Owner().SetActive(!_isRunning);
    Update();
}

void ShopGemOfferButton::Update() {
    if (!_isRunning) return;
    if (!_needs->shopOfferController.HaveOffer(Offer())) return ShowState();
    _timerText->SetText(FormatTimeMMSS(_needs->shopOfferController.GetOfferRemainingDuration(Offer())));
}

void ShopGemOfferButton::BuyOffer() {
    _needs->shopOfferController.AddOffer(Offer());
    ShowState();
    _moneyBurst->Play();
    _needs->mVibration.VibrateHaptic(HapticPreset::Failure);
}
