#pragma once
#include "outfits/popups/OutfitPopupBase.h"

// A piece that the player doesn't have yet: what it would give, and where it comes from.
class UIOutfitsLockedCardPopup : public OutfitPopupBase {
public:
    Ref<Label> _source;
    Ref<Button> _shopButton;

    Signal<> ShopWanted;

    void Wake() override;
    void Open(const OutfitItemConfig& config, bool showSource, bool showShopButton);

private:
    Subscriptions _shop;
};
BOOST_DESCRIBE_STRUCT(UIOutfitsLockedCardPopup, (OutfitPopupBase), (_source, _shopButton))
