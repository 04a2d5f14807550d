#pragma once
#include "outfits/items/OutfitItemConfig.h"

// What a box can show as an outfit card.
class ILootBoxReward {
public:
    virtual ~ILootBoxReward() = default;
    virtual const PictureName& Icon() const = 0;
    virtual OutfitRarity Rarity() const = 0;
    virtual OutfitBodyPart BodyPart() const = 0;
    virtual OutfitSet Set() const = 0;
    virtual std::string SetPartID() const = 0; // in reports; also the term of its name
};
