/*
 * Sells research for a free attempt, for books or for gems. Each way checks its own means and
 * hands Research a function that takes the payment; Research draws a box, collects its loot and
 * reports every card. GotLoot is raised last, when payment and cards are both settled.
 */
#include "meta/research/MResearchCenter.h"

#include "analytics/events/EconomyEvents.h"
#include "core/stats/GameStats.h"
#include "engine/content/Services.h"
#include "engine/frame/Random.h"
#include "engine/scene/Scene.h"
#include "meta/cards/MetaInventory.h"
#include "meta/research/ResearchAttemptController.h"
#include "rewards/boxes/LootBoxConfig.h"
#include "saves/PrefsManager.h"

static const ServiceKind<MResearchCenter> mResearchCenterKind;

// Pay runs after the check that something is left to find, so a refusal costs nothing. The caller
// must have checked that the player can afford it.
template <class Pay>
bool MResearchCenter::Research(const char* source, const Pay& pay) {
    if (!_needs->metaInventory.HasMoreToFind().Get()) return false; // nothing to pay either
    std::vector<SpecificLootData> loot;
    {
        const PrefsManager::Batch together(_needs->prefsManager);
        pay();
        const LootBoxData& box = _needs->random.Pick("ResearchBox", _needs->lootBoxConfig._metaLootBoxData);
        // This gives as well as draws: a MetaCardLoot puts its card into the inventory here, so
        // the loot is already owned when it is shown.
        loot = box.GetDefiniteLoot(_needs->scene.container);
        for (const SpecificLootData& card : loot)
            _needs->economyEvents.OnReward(source, box._name, "card", 1, card.AnalyticsName, -1);
    }
    // Outside the braces, so the batch is closed before any listener runs.
    GotLoot.Raise(loot);
    return true;
}

bool MResearchCenter::OpenFreeBox() {
    ResearchAttemptController& attempts = _needs->researchAttemptController;
    if (!attempts.FreeAttemptAvailable().Get()) return false;
    // The source is chosen before the attempt is used up, as OnFreeBoxOpened may change what
    // IsRewarded answers.
    return Research(attempts.IsRewarded() ? "research_center_rewarded" : "research_center_free",
                    [&] { attempts.OnFreeBoxOpened(); });
}

bool MResearchCenter::BuyWithBooks() {
    Reactive<int>& books = _needs->gameStats.BusinessBooks;
    const int price = _needs->metaConfig._researchPriceBooks;
    // Exactly the price is enough, and leaves 0 books.
    return books.Get() >= price && Research("research_center_book", [&] { books.Set(books.Get() - price); });
}

bool MResearchCenter::BuyWithGems() {
    GameStats& stats = _needs->gameStats;
    return stats.HardBalance().Get() >= MetaConfig::ResearchPriceGems &&
           Research("research_center_gem", [&] { stats.RegisterHardTransaction(-MetaConfig::ResearchPriceGems); });
}
