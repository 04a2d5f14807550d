#pragma once
#include <vector>

#include "engine/reactive/Signal.h"
#include "engine/scene/Given.h"
#include "rewards/boxes/Loot.h"

class Container;
class EconomyEvents;
class GameStats;
class LootBoxConfig;
class MetaConfig;
class MetaInventory;
class PrefsManager;
class Random;
class ResearchAttemptController;
class Scene;

// The gacha of Wharf Street. Each research is one write: what it takes and what it brings, before it is shown.
class MResearchCenter {
public:
    Signal<std::vector<SpecificLootData>> GotLoot; // to be shown; named by the title of the card

    // False, and nothing happens, when it can't be paid or would bring nothing of use.
    bool OpenFreeBox(); // who IsRewarded has seen an ad before
    bool BuyWithBooks();
    bool BuyWithGems();

private:
    template <class Pay>
    bool Research(const char* source, const Pay& pay);

    friend Container;
    struct Needs {
        Scene& scene;
        const LootBoxConfig& lootBoxConfig;
        const MetaConfig& metaConfig;
        const MetaInventory& metaInventory;
        ResearchAttemptController& researchAttemptController;
        GameStats& gameStats;
        PrefsManager& prefsManager;
        const EconomyEvents& economyEvents;
        Random& random;
    };
    Given<Needs> _needs;
};
