#pragma once
#include "outfits/cards/UIOutfitsItemCard.h"

class Panel;

// A piece that the player doesn't own yet.
class UIOutfitsLockedCard : public UIOutfitsItemCard {
public:
    Ref<Panel> _outline;
    Ref<Label> _rarityLabel;

    void Init(const OutfitItemConfig& itemConfig, std::function<void(const OutfitItemConfig&)> action);
};
BOOST_DESCRIBE_STRUCT(UIOutfitsLockedCard, (UIOutfitsItemCard), (_outline, _rarityLabel))
