#pragma once
#include "engine/reactive/Reactive.h"
#include "outfits/items/ILootBoxReward.h"

// One owned copy of a piece.
class OutfitItem : public ILootBoxReward {
public:
    struct LifetimeData {
        Reactive<int> Level{1};
        Reactive<float> Experience{0}; // all that it ever got
        Reactive<bool> Viewed{false};  // the player has seen this copy
        bool Applied = false;          // it is worn
        bool FirstTimeApplied = true;  // until it is shown worn for the first time
    };

    explicit OutfitItem(const OutfitItemConfig& config) : Config(config) {}

    const OutfitItemConfig& Config;
    LifetimeData Data;

    const PictureName& Icon() const override { return Config.Icon; }
    OutfitRarity Rarity() const override { return Config.Rarity; }
    OutfitBodyPart BodyPart() const override { return Config.BodyPart; }
    OutfitSet Set() const override { return Config.Set; }
    std::string SetPartID() const override { return Config.SetPartID(); }
};
