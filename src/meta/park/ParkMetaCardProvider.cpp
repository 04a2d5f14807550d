/*
 * Draws a random card, adds it to the inventory, reports it as a reward of the current level and
 * hands it back to the caller. The mark that it was provided is written in the same batch as the
 * card.
 */
#include "meta/park/ParkMetaCardProvider.h"

#include "analytics/events/EconomyEvents.h"
#include "core/stats/GameStats.h"
#include "engine/content/Services.h"
#include "saves/PrefKey.h"
#include "saves/PrefsManager.h"

namespace PrefKeys {
static const PrefKey<int> IsParkCardProvided{"Provider_IsParkCardProvided"};
}

static const ServiceKind<ParkMetaCardProvider> parkMetaCardProviderKind;

MetaInventory::Card ParkMetaCardProvider::ProvideParkCard() {
    const PrefsManager::Batch together(_needs->prefsManager);
    // Written but not asked here: a second call would draw and add another card, so the caller
    // sees to it that there is one.
    _needs->prefsManager.SetInt(PrefKeys::IsParkCardProvided, 1);
    MetaInventory::Card card = _needs->metaInventory.AddItem(*_needs->metaInventory.GetRandomConfig());
    _needs->economyEvents.OnReward("level_card_reward",
                                   "level_index_" + std::to_string(_needs->gameStats.LevelNumber()), "card", 1,
                                   card->Config._title, -1);
    return card;
}
