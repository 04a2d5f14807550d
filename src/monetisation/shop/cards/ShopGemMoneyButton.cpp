#include "monetisation/shop/cards/ShopGemMoneyButton.h"

#include "core/texts/DoubleConverter.h"
#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Label.h"
#include "monetisation/shop/GemShopBuyButton.h"
#include "monetisation/shop/cards/MoneyForGems.h"

static const ContentKind<ShopGemMoneyButton> shopGemMoneyButtonKind;

void ShopGemMoneyButton::CheckSettings(const ContentCheck&) const {
    if (_price <= 0) throw ContentError("/_price", "must be above 0");
}

void ShopGemMoneyButton::OnShopOpened() {
    _amount = _needs->moneyForGems.Amount();
    Owner().SetActive(_amount >= 1); // nobody pays for nothing, as in a park where nothing is built yet
    _amountText->SetText(DoubleConverter::ToPrettyString(_amount));
    _button->OnClosed();
    _button->OnOpened(
        {static_cast<float>(_price), [this] { _needs->moneyForGems.BuySoft(_price, _amount, *_startIcon); }});
}

void ShopGemMoneyButton::OnShopClosed() { _button->OnClosed(); }
