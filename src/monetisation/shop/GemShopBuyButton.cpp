#include "monetisation/shop/GemShopBuyButton.h"

#include <cmath>

#include "core/stats/GameStats.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/ChangesMeaning.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/MustBeMeant.h"

static const ContentKind<GemShopBuyButton> gemShopBuyButtonKind;

void ShopBuyButton::UnlockButton() const { _innerButton->SetInteractable(true); }
void ShopBuyButton::LockButton() const { _innerButton->SetInteractable(false); }

void GemShopBuyButton::OnOpened(const ShopBuyButtonData& data) {
    _price = static_cast<int>(std::nearbyint(data.Price));
    if (_priceLabel) _priceLabel->SetText(std::to_string(_price));
    MustBeMeant::Of(*_innerButton).now = [this] { return _price > 0; };
    ChangesMeaning::Of(*_innerButton).now = [this] { // free, for gems, or for more than there are: that opens the shop
        return _price == 0 ? 0 : _needs->gameStats.HardBalance().Get() >= _price ? 1 : 2;
    };
    _lifetimeDisposable.Add(_innerButton->Clicked.Subscribe(data.OnClicked));
    _lifetimeDisposable.Add(_needs->gameStats.HardBalance().Subscribe([this](int) { UpdateView(); }));
}

void GemShopBuyButton::UpdateView() const {
    const bool canPay = _needs->gameStats.HardBalance().Get() >= _price;
    canPay && (!_additionalCondition || _additionalCondition()) ? UnlockButton() : LockButton();
}

void GemShopBuyButton::OnClosed() {
    ShopBuyButton::OnClosed();
    _additionalCondition = nullptr;
}
