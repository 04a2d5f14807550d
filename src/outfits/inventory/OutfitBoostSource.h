#pragma once
#include "economy/income/IncomeBoostSource.h"

class OutfitItem;

// What a worn piece, or a whole set, adds to the income, as the list under the money shows it.
struct OutfitBoostSource : IncomeBoostSource {
    std::shared_ptr<OutfitItem> Item;
    bool IsSetBuff = false; // of a whole set of the piece's rarity

    OutfitBoostSource(std::shared_ptr<OutfitItem> item, std::string picture, std::function<float()> percentage,
                      bool isSetBuff)
        : Item(std::move(item)), IsSetBuff(isSetBuff) {
        Type = BoostType::OutfitsBoost;
        Icon = std::move(picture);
        Multiplier.Set(0);
        Percentage = std::move(percentage);
    }
};
