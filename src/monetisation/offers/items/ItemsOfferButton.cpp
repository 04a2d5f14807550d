#include "monetisation/offers/items/ItemsOfferButton.h"

#include "engine/content/ContentKind.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "monetisation/offers/items/ItemsOfferController.h"
#include "outfits/inventory/MInventory.h"
#include "ui/screen/ScreenButton.h"

static const ContentKind<ItemsOfferButton> itemsOfferButtonKind;

void ItemsOfferButton::Construct(ItemsOfferController& offer, const MInventory& inventory) {
    if (!offer.IsInUse()) return;
    const auto refresh = [this, &offer, &inventory] { Refresh(offer, inventory); };
    _lifetime.Add(offer.CurrentItem.Subscribe([refresh](const OutfitItemConfig*) { refresh(); }));
    _lifetime.Add(inventory.Items().CountChanged.Subscribe([refresh](int) { refresh(); }));
    _lifetime.Add(_button->Owner().Find<Button>()->Clicked.Subscribe([&offer] { offer.OpenPopupFromButton(); }));
}

void ItemsOfferButton::Refresh(const ItemsOfferController& offer, const MInventory& inventory) const {
    const OutfitItemConfig* item = offer.CurrentItem.Get();
    if (item) _button->_picture->SetModel(item->Icon.name);
    Owner().SetActive(item && !inventory.Items().Empty());
}
