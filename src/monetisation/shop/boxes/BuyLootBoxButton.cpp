#include "monetisation/shop/boxes/BuyLootBoxButton.h"

#include "core/texts/Texts.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "monetisation/shop/GemShopBuyButton.h"
#include "monetisation/shop/boxes/ShopBoxes.h"
#include "rewards/boxes/LootBoxConfig.h"
#include "rewards/boxes/window/LootBoxUIMediator.h"

static const ContentKind<BuyLootBoxButton> buyLootBoxButtonKind;

void BuyLootBoxButton::CheckSettings(const ContentCheck& check) const {
    if (_offer < 0 || _offer >= std::ssize(LootBoxConfig(check.templates)._purchaseInfos))
        throw ContentError("/_offer", "LootBoxes.json has no such place in _purchaseInfos");
}

void BuyLootBoxButton::OnShopOpened() {
    const LootBoxPurchaseInfo& info = _needs->lootBoxConfig._purchaseInfos.at(static_cast<std::size_t>(_offer));
    const LootBoxData& box = _needs->lootBoxConfig.Box(info.Box);
    _icon->SetModel(info.BoxAmount > 1 && !_severalPicture.name.empty() ? _severalPicture.name : box._icon.name);
    _title->SetText(info.BoxAmount > 1 ? _needs->texts.Get("ShopBoxes", info.BoxAmount)
                                       : _needs->texts.Get("ShopBoxItems", box._lootAmount));
    OnShopClosed();
    _buyButton->OnOpened({static_cast<float>(info.Cost), [this, &info] { _needs->shopBoxes.Buy(info); }});
    _opened.Add(_infoButton->Clicked.Subscribe([this, &box] { _needs->lootBoxUIMediator.ShowLootInfoBox(box); }));
}

void BuyLootBoxButton::OnShopClosed() {
    _buyButton->OnClosed();
    _opened.Clear();
}
