#include "monetisation/shop/boxes/ShopBoxes.h"

#include <boost/describe/enum_to_string.hpp>

#include "analytics/events/EconomyEvents.h"
#include "core/stats/GameStats.h"
#include "engine/content/Services.h"
#include "rewards/boxes/LootBoxConfig.h"
#include "rewards/boxes/LootBoxInventory.h"
#include "rewards/boxes/opening/LootBoxProvider.h"
#include "saves/PrefsManager.h"

static const ServiceKind<ShopBoxes> shopBoxesKind;

void ShopBoxes::Buy(const LootBoxPurchaseInfo& info) const {
    if (_needs->gameStats.HardBalance().Get() < info.Cost) return;
    const LootBoxData& box = _needs->lootBoxConfig.Box(info.Box);
    {
        const PrefsManager::Batch together(_needs->prefsManager); // the gems, and what came out of the first box
        _needs->gameStats.RegisterHardTransaction(-info.Cost);
        Open(box, LootBoxSource::hard_currency, info.BoxAmount);
    }
    _needs->economyEvents.OnGemsPayment("shop", info.Cost, "chest", box._name, info.BoxAmount);
}

void ShopBoxes::GiveForAd(const LootBoxData& box, LootBoxSource source) const {
    const PrefsManager::Batch together(_needs->prefsManager);
    Open(box, source, 1);
}

void ShopBoxes::Open(const LootBoxData& box, LootBoxSource source, int amount) const {
    for (int i = 0; i < amount; ++i)
        _needs->economyEvents.OnLootBoxInteraction("get", boost::describe::enum_to_string(box._lootBoxType, ""),
                                                   boost::describe::enum_to_string(source, ""));
    _needs->lootBoxProvider.OpenNew({&box, source, false}, amount);
}
