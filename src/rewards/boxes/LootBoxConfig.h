#pragma once
#include "rewards/boxes/LootBoxData.h"

class Templates;

// The first boxes of a kind hold what somebody chose, one after the other.
struct DefiniteLootBoxSet {
    DefiniteLootBoxCategory Category = DefiniteLootBoxCategory::RegularOrAd;
    LootBoxType Type = LootBoxType::small;
    std::vector<DefiniteLootBoxData> Datas;
};
BOOST_DESCRIBE_STRUCT(DefiniteLootBoxSet, (), (Category, Type, Datas))

struct LootBoxPurchaseInfo { // what the shop sells for gems
    LootBoxType Box = LootBoxType::small;
    int Cost = 0; // gems
    int BoxAmount = 1;

    void CheckSettings(const ContentCheck&) const;
};
BOOST_DESCRIBE_STRUCT(LootBoxPurchaseInfo, (), (Box, Cost, BoxAmount))

// The loot tables: all boxes of the game, with what can be in each, from assets/config/LootBoxes.json. The first one is
// given for a new star level.
class LootBoxConfig {
public:
    std::vector<LootBoxData> _lootBoxData;
    std::vector<DefiniteLootBoxSet> _replacementSets;
    std::vector<LootBoxPurchaseInfo> _purchaseInfos; // a card of the shop for each
    std::vector<LootBoxData> _metaLootBoxData;       // researches open one of these

    explicit LootBoxConfig(Templates& templates);

    const LootBoxData& StarterPackBox() const { return _lootBoxData.front(); }
    const LootBoxData& Box(LootBoxType type) const;              // the first of the kind
    const LootBoxData* FindLootBox(const std::string& id) const; // none: from another version of the game
    const DefiniteLootBoxSet* GetReplacementSet(LootBoxType type, LootBoxSource source, bool isIap) const;

    static DefiniteLootBoxCategory CategoryOf(LootBoxSource source, bool isIap);

    void CheckSettings(const ContentCheck& check) const;
};
BOOST_DESCRIBE_STRUCT(LootBoxConfig, (), (_lootBoxData, _replacementSets, _purchaseInfos, _metaLootBoxData))
