#pragma once
#include <functional>
#include <memory>

#include "engine/reactive/Reactive.h"
#include "engine/scene/Component.h"

class Button;
class Image;
class Label;
class OutfitItem;
class OutfitRarityLook;

// An equipment slot: what somebody wears on one part of the body. Empty, it can't be tapped.
class UIOutfitsItemSlot : public Component {
public:
    using ClickAction = std::function<void(const std::shared_ptr<OutfitItem>&)>;

    Ref<Object> _emptyView, _itemView;
    Ref<Label> _levelText;
    Ref<Image> _previewImage;
    Ref<::Button> _button;
    Ref<OutfitRarityLook> _rarityLook;

    Reactive<std::shared_ptr<OutfitItem>> Item;
    Subscriptions ItemDisposable; // as long as it holds the item of now

    void Init(ClickAction onClickAction) { _onClickAction = std::move(onClickAction); }
    void AddItem(const std::shared_ptr<OutfitItem>& item);
    void RemoveItem();
    void SwitchView(bool hasItem) const; // shows or hides the item; it stays
    ::Button& Button() const { return *_button; }

private:
    ClickAction _onClickAction;
};
BOOST_DESCRIBE_STRUCT(UIOutfitsItemSlot, (), (_emptyView, _itemView, _levelText, _previewImage, _button, _rarityLook))
