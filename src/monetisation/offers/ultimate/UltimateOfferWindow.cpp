#include "monetisation/offers/ultimate/UltimateOfferWindow.h"

#include <spdlog/spdlog.h>

#include "engine/content/ContentKind.h"
#include "monetisation/offers/ultimate/UltimateOfferController.h"
#include "monetisation/purchases/MNonConsumables.h"
#include "monetisation/purchases/ShopIAPButton.h"

static const ContentKind<UltimateOfferWindow> ultimateOfferWindowKind;

static std::string ProductOf(UltimateOfferType type) {
    const std::string all = "com.vantrell.splashvale.big_boss_offer_";
    if (type == UltimateOfferType::UltimateBigOffer) return all + "level_1";
    return all + (type == UltimateOfferType::UltimateSmallOffer ? "level_2" : "medium");
}

void UltimateOfferWindow::OnOpened() {
    ShowVariant();
    OfferWindow::OnOpened();
    _openedDisposable.Add(_needs->mNonConsumables.GetUnit<UltimateOfferNonConsumable>().UnitActivated.SubscribeOnce(
        [this] { OnPurchased(); })); // wherever it was bought
}

void UltimateOfferWindow::ShowVariant() const {
    using enum UltimateOfferType;
    const UltimateOfferController& offer = _needs->ultimateOfferController;
    const UltimateOfferType type = offer.GetOfferType();
    if (type == None) return spdlog::error("Offer null!");
    for (const Ref<Object>& element : _noAdsElements) element->SetActive(type == UltimateBigOffer);
    for (const Ref<Object>& element : _permanentIncomeElements) element->SetActive(type != UltimateSmallOffer);
    _buyButton->_fakePriceMultiplier = 100 / (100 - static_cast<float>(offer.GetOfferPercentage()));
    _buyButton->SetProductID(ProductOf(type));
}
