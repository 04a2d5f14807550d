#include "monetisation/purchases/ShopIAPButton.h"

#include <fmt/format.h>

#include <cmath>

#include "core/audio/MAudio.h"
#include "core/texts/Texts.h"
#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Label.h"
#include "monetisation/purchases/ProductCatalogue.h"

static const ContentKind<ShopIAPButton> shopIAPButtonKind;

std::string ShopIAPButton::PriceText(int hundredths, const std::string& sign) {
    return fmt::format("{}.{:02} {}", hundredths / 100, hundredths % 100, sign);
}

int ShopIAPButton::Discount(float fakePriceMultiplier) {
    return static_cast<int>(std::nearbyint((1 - 1 / static_cast<double>(fakePriceMultiplier)) * 100));
}

const std::vector<std::unique_ptr<Reward>>& ShopIAPButton::Rewards() const {
    return _needs->productCatalogue.RewardsOf(ProductID());
}

void ShopIAPButton::SetProductID(const std::string& productID) {
    _iapButton->SetProductID(productID);
    ShowBadge();
}

// The discount that it is marked with, also for reports.
void ShopIAPButton::ShowBadge() const {
    _iapButton->label = _needs->productCatalogue.BadgeOf(ProductID());
    if (_discountText) _discountText->SetText(_needs->texts.Get("IceCreamDiscount", _iapButton->label));
}

void ShopIAPButton::Wake() {
    _iapButton->startPoint = _startPoint;
    _lifetime.Add(_iapButton->Fetched.Subscribe([this](const StoreProduct&) { UpdatePrice(); }));
    _lifetime.Add(_iapButton->Completed.Subscribe([this](const StoreProduct&) { OnCompleted(); }));
}

void ShopIAPButton::Enable() {
    ShowBadge();
    UpdatePrice();
}

void ShopIAPButton::UpdatePrice() const {
    const StoreProduct* product = _iapButton->Product();
    if (!product) return _priceLabel->SetText("...");
    _priceLabel->SetText(PriceText(product->price, product->sign));
    const auto fake = std::lround(product->price * static_cast<double>(_fakePriceMultiplier));
    if (_fakePriceLabel) _fakePriceLabel->SetText(PriceText(static_cast<int>(fake), product->sign));
    if (_badgeDiscount)
        _badgeDiscount->SetText(_needs->texts.Get("piggy_badge_discount", Discount(_fakePriceMultiplier)));
}

void ShopIAPButton::OnCompleted() {
    Purchased.Raise();
    _needs->mAudio.PlaySound(AudioEvent::IAPurchase);
}
