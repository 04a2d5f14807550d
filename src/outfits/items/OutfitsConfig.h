#pragma once
#include <map>
#include <memory>
#include <vector>

#include "engine/widgets/drawing/Tone.h"
#include "outfits/items/ItemBlueprintConfig.h"
#include "outfits/items/OutfitItemConfig.h"
#include "outfits/items/OutfitsUpgradesConfig.h"
#include "rewards/Reward.h"

class OutfitItem;
class Random;
class Templates;

struct ItemsSet {
    PictureName Preview; // of the whole set
    OutfitItemConfig HeadItem, BodyItem, LegsItem;
    const OutfitItemConfig& Item(OutfitBodyPart bodyPart) const;
};
BOOST_DESCRIBE_STRUCT(ItemsSet, (), (Preview, HeadItem, BodyItem, LegsItem))
void Read(const json::value& value, ItemsSet& out, Reading& reading, const Place& at); // or its document's name

struct SetCoefficientData {           // what a rarity looks like, and gives
    float _fullSetBuffPercentage = 0; // more income while a whole set of it is worn
    Color _color{1};                  // of its name, on white
    Gradient _ground;                 // behind its pictures
    Color _glowColor{1};
};
BOOST_DESCRIBE_STRUCT(SetCoefficientData, (), (_fullSetBuffPercentage, _color, _ground, _glowColor))

struct BlueprintSet { // what each piece of a set is forged from; nothing: it can't be forged
    std::vector<OutfitItemConfig::UniqueItem> HeadBlueprint, BodyBlueprint, LegsBlueprint;
};
BOOST_DESCRIBE_STRUCT(BlueprintSet, (), (HeadBlueprint, BodyBlueprint, LegsBlueprint))

struct RewardByRarity { // for a whole set
    OutfitRarity Rarity = OutfitRarity::Common;
    std::unique_ptr<::Reward> Reward;
};
BOOST_DESCRIBE_STRUCT(RewardByRarity, (), (Rarity, Reward))

enum class AssistantBadgeType { Average = 0, Good = 1, Excellent = 2, Legendary = 3 };
BOOST_DESCRIBE_ENUM(AssistantBadgeType, Average, Good, Excellent, Legendary)

// All pieces that there are, from assets/config/Outfits.json. Draws give nothing when nothing fits.
class OutfitsConfig {
public:
    OutfitsUpgradesConfig _upgradesConfig; // from a file of its own
    std::map<OutfitSet, ItemsSet> _outfitSets;
    std::map<OutfitRarity, SetCoefficientData> _setData;
    std::map<AssistantBadgeType, int> _minPercentsForBadge; // all profit that an assistant's outfit brings
    std::vector<RewardByRarity> _setRewards;
    std::map<OutfitSet, BlueprintSet> _blueprintSets;

    explicit OutfitsConfig(Templates& templates);
    OutfitsConfig(const OutfitsConfig&) = delete;

    const OutfitsUpgradesConfig& UpgradesConfig() const { return _upgradesConfig; }
    std::vector<OutfitSet> Sets() const;
    std::vector<const OutfitItemConfig*> GetAllItems() const;

    const OutfitItemConfig& GetItem(OutfitSet set, OutfitBodyPart bodyPart) const;
    const OutfitItemConfig* GetItem(OutfitBodyPart bodyPart, OutfitRarity rarity, Random& random) const;
    const OutfitItemConfig* GetItemByRarity(OutfitRarity rarity, Random& random) const; // no event's piece

    const ItemBlueprintConfig* GetBlueprint(OutfitSet set, OutfitBodyPart bodyPart) const; // none: it can't be forged
    const ItemBlueprintConfig* GetBlueprintByRarity(OutfitRarity rarity, Random& random) const; // no event's piece

    OutfitRarity GetRarity(OutfitSet set) const { return _outfitSets.at(set).BodyItem.Rarity; }
    const PictureName& GetSetPreview(OutfitSet set) const { return _outfitSets.at(set).Preview; }
    const Reward& GetSetReward(OutfitRarity rarity) const;
    float GetFullSetPercentage(OutfitRarity rarity) const { return _setData.at(rarity)._fullSetBuffPercentage; }
    float GetPercentsByCompletedSet(const std::vector<std::shared_ptr<OutfitItem>>& worn) const; // 0: no whole set
    Color GetColorByRarity(OutfitRarity rarity) const { return _setData.at(rarity)._color; }
    Gradient GetGroundByRarity(OutfitRarity rarity) const { return _setData.at(rarity)._ground; }
    Color GetGlowColorByRarity(OutfitRarity rarity) const { return _setData.at(rarity)._glowColor; }

    void CheckSettings(const ContentCheck& check) const;

private:
    using Piece = OutfitItemConfig::UniqueItem;
    void AddBlueprint(Piece result, const std::vector<Piece>& recipe);

    std::map<OutfitItemConfig::UniqueItem, ItemBlueprintConfig> _blueprints;
};
BOOST_DESCRIBE_STRUCT(OutfitsConfig, (), (_outfitSets, _setData, _minPercentsForBadge, _setRewards, _blueprintSets))
