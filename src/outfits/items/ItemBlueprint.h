#pragma once
#include "engine/reactive/Reactive.h"
#include "outfits/items/ILootBoxReward.h"
#include "outfits/items/ItemBlueprintConfig.h"

// One owned blueprint. To the player it is what can be forged from it.
class ItemBlueprint : public ILootBoxReward {
public:
    struct LifetimeData {
        Reactive<bool> Viewed{false}; // the player has seen it
    };

    explicit ItemBlueprint(const ItemBlueprintConfig& config) : Config(config) {}

    const ItemBlueprintConfig& Config;
    LifetimeData Data;

    const PictureName& Icon() const override { return Config.ResultItem->Icon; }
    OutfitRarity Rarity() const override { return Config.ResultItem->Rarity; }
    OutfitBodyPart BodyPart() const override { return Config.ResultItem->BodyPart; }
    OutfitSet Set() const override { return Config.ResultItem->Set; }
    std::string SetPartID() const override { return Config.ResultItem->SetPartID(); }
};
