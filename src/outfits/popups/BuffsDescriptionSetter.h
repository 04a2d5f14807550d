#pragma once
#include <memory>
#include <vector>

#include "engine/scene/Ref.h"

class Label;
class OutfitItem;
class OutfitsConfig;
class OutfitsUpgradesConfig;
class Texts;
struct OutfitItemConfig;

// Says what outfits give: more income, and a line for each other buff. There are as many labels as lines are needed.
struct BuffsDescriptionSetter {
    using Items = std::vector<std::shared_ptr<OutfitItem>>;
    using Labels = std::vector<Ref<Label>>;

    static void SetBuffsDescriptions(const Labels& labels, Label& allProfitLabel, const OutfitItem& item,
                                     const OutfitsUpgradesConfig& upgrades, Texts& texts, bool isGuestStars = false);
    static void SetBuffsDescriptions(const Labels& labels, Label& allProfitLabel, const OutfitItemConfig& piece,
                                     const OutfitsUpgradesConfig& upgrades, Texts& texts); // as new
    static void SetBuffsDescriptions(const Labels& labels, Label& allProfitLabel, const Items& items,
                                     const OutfitsConfig& config, Texts& texts); // all together, in whole percent

    static void SetAllProfit(Label& allProfitLabel, const OutfitItem& item, const OutfitsUpgradesConfig& upgrades);
    static void SetAllProfit(Label& allProfitLabel, const Items& items, const OutfitsConfig& config);
    static float GetAllProfitPercent(const Items& items, const OutfitsConfig& config); // with that of a whole set
};
