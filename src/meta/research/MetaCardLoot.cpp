/*
 * Chooses a card and adds it to the inventory when a box is opened. GetData does the giving for
 * both kinds of loot, while the virtual Draw decides which card it is: by the chance of a copy, or
 * by a fixed type.
 */
#include "meta/research/MetaCardLoot.h"

#include <algorithm>
#include <stdexcept>

#include "engine/content/Read.h"
#include "engine/frame/Random.h"
#include "engine/scene/Container.h"
#include "meta/balance/CoreLevel.h"
#include "meta/cards/MetaInventory.h"
#include "saves/PrefsManager.h"

static const EntryKind<Loot, MetaCardLoot> metaCardLootKind;
static const EntryKind<Loot, DefiniteTypeMetaCardLoot> definiteTypeMetaCardLootKind;

float MetaCardLoot::GetDuplicateChance(int owned, int all, int coreLevel) {
    // At core level 3 the first three cards are sure to be new. Above level 5 that holds for the
    // first two draws alone.
    if (owned < 2 || (coreLevel <= 5 && owned <= coreLevel)) return 0;
    // With 4 of 20 cards the share of 0.2 is raised to 0.8; with 18 it is 0.9, and with all 20 it
    // is 1.
    return std::clamp(static_cast<float>(owned) / static_cast<float>(all), 0.8f, 1.f);
}

const MetaCardConfig* MetaCardLoot::Draw(Container& scene) const {
    const auto& inventory = scene.Get<MetaInventory>();
    const float chance = GetDuplicateChance(static_cast<int>(inventory.Cards().Count()),
                                            static_cast<int>(scene.Get<MetaConfig>().Cards().size()),
                                            GetCoreLevel(scene.Get<PrefsManager>()));
    const bool isCopy = scene.Get<Random>().Range("DuplicateCard", 0, 1) < chance;
    const MetaCardConfig* found = isCopy ? nullptr : inventory.GetRandomConfigFromNotFound();
    // Also reached when a new card was due but none is left to find: then it becomes a copy after
    // all.
    return found ? found : inventory.GetRandomConfigFromFound();
}

const MetaCardConfig* DefiniteTypeMetaCardLoot::Draw(Container& scene) const {
    return scene.Get<MetaInventory>().GetRandomConfigOf(_definiteType);
}

SpecificLootData MetaCardLoot::GetData(Container& scene) const {
    const MetaCardConfig* config = Draw(scene);
    // Checked before AddItem, so a failed draw leaves the inventory as it was.
    if (!config) throw std::logic_error("no card can be found");
    scene.Get<MetaInventory>().AddItem(*config);
    return {.AnalyticsName = config->_title};
}
