#pragma once
#include "outfits/cards/UIOutfitsItemCard.h"

class Panel;

// A piece that the player doesn't own yet.
class UIOutfitsLockedCard : public UIOutfitsItemCard {
public:
    Panel* _outline = nullptr;
    Label* _rarityLabel = nullptr;

    void Init(const OutfitItemConfig& itemConfig, std::function<void(const OutfitItemConfig&)> action);
};
BOOST_DESCRIBE_STRUCT(UIOutfitsLockedCard, (UIOutfitsItemCard), (_outline, _rarityLabel))
