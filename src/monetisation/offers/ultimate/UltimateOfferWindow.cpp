#include "monetisation/offers/ultimate/UltimateOfferWindow.h"

#include <spdlog/spdlog.h>

#include "engine/content/ContentKind.h"
#include "monetisation/offers/ultimate/UltimateOfferController.h"
#include "monetisation/purchases/MIAPManager.h"
#include "monetisation/purchases/MNonConsumables.h"
#include "monetisation/purchases/ProductCatalogue.h"
#include "monetisation/purchases/ShopIAPButton.h"

static const ContentKind<UltimateOfferWindow> ultimateOfferWindowKind;

static std::string ProductOf(UltimateOfferType type) {
    const std::string all = "com.vantrell.splashvale.big_boss_offer_";
    if (type == UltimateOfferType::UltimateBigOffer) return all + "level_1";
    return all + (type == UltimateOfferType::UltimateSmallOffer ? "level_2" : "medium");
}

std::vector<std::string> UltimateOfferWindow::Products() const {
    using enum UltimateOfferType;
    return {ProductOf(UltimateBigOffer), ProductOf(UltimateMediumOffer), ProductOf(UltimateSmallOffer)};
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
    float height = _fullHeight;
    const auto show = [&](const std::vector<Ref<Object>>& elements, bool on) {
        for (const Ref<Object>& element : elements) element->SetActive(on);
        if (!on) height -= _elementHeight * static_cast<float>(elements.size());
    };
    show(_noAdsElements, type == UltimateBigOffer);
    show(_permanentIncomeElements, type != UltimateSmallOffer);
    _frame->SetHeight(height);
    _buyButton->_fakePriceMultiplier = TimesAsMuchOneByOne(ProductOf(type));
    _buyButton->SetProductID(ProductOf(type));
}

float UltimateOfferWindow::TimesAsMuchOneByOne(const std::string& product) const {
    const auto price = [this](const std::string& id) {
        const StoreProduct* known = _needs->mIAPManager.CheckForFetched(id);
        return known ? static_cast<float>(known->price) : 0;
    };
    float oneByOne = 0;
    for (const std::string& part : _needs->productCatalogue.PartsOf(product)) oneByOne += price(part);
    return oneByOne > 0 && price(product) > 0 ? oneByOne / price(product) : 1;
}
