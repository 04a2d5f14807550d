/*
 * Fills and empties one slot: AddItem shows an item and keeps its level and tap subscriptions in
 * ItemDisposable, which RemoveItem clears, so that an emptied slot no longer reacts to the old
 * item.
 */
#include "outfits/window/UIOutfitsItemSlot.h"

#include "engine/content/ContentKind.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "outfits/cards/OutfitRarityLook.h"
#include "outfits/items/OutfitItem.h"

static const ContentKind<UIOutfitsItemSlot> uIOutfitsItemSlotKind;

// A filled slot needs RemoveItem first, or the subscriptions of the former item stay beside the
// new ones.
void UIOutfitsItemSlot::AddItem(const std::shared_ptr<OutfitItem>& item) {
    Item.Set(item);
    _previewImage->SetModel(item->Icon().name);
    ItemDisposable.Add(item->Data.Level.Subscribe([this](int level) { _levelText->SetText(std::to_string(level)); }));
    ItemDisposable.Add(_button->Clicked.Subscribe([this] {
        if (_onClickAction) _onClickAction(Item.Get());
    }));
    _rarityLook->Show(item->Rarity());
    SwitchView(true);
}

void UIOutfitsItemSlot::RemoveItem() {
    Item.Set(nullptr);
    ItemDisposable.Clear();
    SwitchView(false);
}

void UIOutfitsItemSlot::SwitchView(bool hasItem) const {
    _itemView->SetActive(hasItem);
    _emptyView->SetActive(!hasItem);
}
