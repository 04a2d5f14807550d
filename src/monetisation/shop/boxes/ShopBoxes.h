#pragma once
#include "engine/scene/Container.h"
#include "rewards/boxes/LootBoxType.h"

class EconomyEvents;
class GameStats;
class LootBoxConfig;
class LootBoxData;
class LootBoxProvider;
class PrefsManager;
struct LootBoxPurchaseInfo;

// Sells boxes for gems and gives them for ads. They open at once, over the shop.
class ShopBoxes {
public:
    static constexpr bool IsPerScene = true;

    void Buy(const LootBoxPurchaseInfo& info) const; // nothing happens when gems are missing
    void GiveForAd(const LootBoxData& box, LootBoxSource source) const;

private:
    void Open(const LootBoxData& box, LootBoxSource source, int amount) const;

    friend Container;
    struct Needs {
        const LootBoxConfig& lootBoxConfig;
        LootBoxProvider& lootBoxProvider;
        GameStats& gameStats;
        PrefsManager& prefsManager;
        EconomyEvents& economyEvents;
    };
    Given<Needs> _needs;
};
