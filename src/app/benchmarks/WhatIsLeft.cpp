/*
 * Builds a text that explains why a simulated player is stuck in a park. TellWhatIsLeft reads the
 * park's own state from the container of its scene, and what the player owns from that of the
 * process. It adds unfinished buildings and quests, upgrades short of power, then open windows and
 * waiting events from TellWhatIsOpen, and ends with the player's means and the cards from
 * TellIdeas. Nothing is changed on the way, and the heading is there even if no reason follows.
 */
#include "app/benchmarks/WhatIsLeft.h"

#include <fmt/format.h>

#include "app/game/Game.h"
#include "app/player/SensiblePlayer.h"
#include "core/stats/GameStats.h"
#include "core/stats/LevelStats.h"
#include "core/texts/DoubleConverter.h"
#include "economy/upgrades/MLevelUpgrades.h"
#include "economy/upgrades/UpgradeLocks.h"
#include "engine/scene/Scene.h"
#include "meta/cards/MetaInventory.h"
#include "meta/running/IdleRunningProgress.h"
#include "park/buildings/BuildingComponent.h"
#include "park/levels/Level.h"
#include "park/levels/MGame.h"
#include "park/stations/BuildingInfo.h"
#include "progression/quests/MLevelQuest.h"
#include "ui/base/MUI.h"
#include "ui/queue/QueuedEventsController.h"

static std::string TellIdeas(const MetaInventory& ideas) {
    std::string all;
    // Levels and stars are stored from 0 and told from 1, so a stored level of 4 reads as level 5.
    // A slot of 0 or less means that the idea isn't assigned.
    for (const MetaInventory::Card& idea : ideas.SortedCards())
        all += fmt::format("\n  {}: level {}, {} stars, {} copies, {}", idea->Config._title, idea->Level() + 1,
                           idea->Stars() + 1, idea->Duplicates(),
                           idea->AssignedSlot.Get() > 0 ? "at work" : "not at work");
    return all;
}

// A lesson that nobody ends keeps all else waiting: new buildings, too.
static std::string TellWhatIsOpen(const Game& game) {
    std::string all;
    // Events and windows are kept per scene, so both scenes are asked, the park first.
    for (Scene* scene : {SensiblePlayer::FindPark(game), game.process.scenes.Find("Meta")}) {
        // Find may give no "Meta" scene; the park's line is still wanted then.
        if (!scene) continue;
        const auto& queue = scene->container.Get<QueuedEventsController>();
        // The current event's type may be asked for only when there is one.
        if (queue.HasCurrentEvent())
            all += fmt::format("\n  {} waits for the end of {}", scene->name, queue.CurrentEventType().name);
        for (const Window* window : scene->container.Get<MUI>().GetOpenedWindows())
            all += fmt::format("\n  {} shows {}", scene->name, window->Owner().name);
    }
    return all;
}

std::string TellWhatIsLeft(Game& game) {
    Container& process = game.process.container;
    Container& park = SensiblePlayer::FindPark(game)->container;
    const auto& stats = process.Get<LevelStats>();
    const auto& owned = process.Get<GameStats>();
    const auto& ideas = process.Get<MetaInventory>();

    // The park's number is stored from 0, as are the ideas' levels.
    std::string left = fmt::format("Park {} doesn't let its player go:", owned.LevelNumber() + 1);
    // The maximum is one value for all buildings of the park. With a maximum of 50, a building at
    // 49 is listed and one at 50 is left out.
    for (const auto& [type, building] : park.Get<MGame>().LevelNow().Buildings)
        if (const int level = building->BuildingComponent->CurrentLvl(); level < stats.BuildingMaxLevel.Get())
            left += fmt::format("\n  {}: level {} of {}", building->Owner().name, level, stats.BuildingMaxLevel.Get());
    for (const auto& quest : park.Get<MLevelQuest>().CurrentQuests())
        if (!quest->IsCompleted())
            left += fmt::format("\n  quest \"{}\": {}", quest->Description(), quest->Progress().Text());
    const auto& upgrades = park.Get<MLevelUpgrades>();
    // Only upgrades that the locks name as targets are looked at, and of these only the ones for
    // which power is still missing.
    for (const BaseLevelUpgrade* upgrade : upgrades.Locks().Targets())
        if (upgrades.NeedsPower(*upgrade))
            left += fmt::format("\n  {} for {} asks for {} power", upgrade->Kind(), upgrade->_costStr,
                                upgrades.Locks().RequiredPower(*upgrade));
    // This comes after the goals because an open window or a waiting event can be what holds them
    // up.
    left += TellWhatIsOpen(game);
    return left +
           fmt::format(
               "\nThe player has {} money, {} gems, {} sand dollars, {} idea books, {} power, and has "
               "won {} Big Fish.",
               DoubleConverter::ToPrettyString(stats.Money.Get()), owned.HardBalance().Get(),
               DoubleConverter::ToPrettyString(owned.InvestCoins.Get()), owned.BusinessBooks.Get(),
               ideas.CurrentPower().Get(), process.Get<IdleRunningProgress>().CurrentLevel().Get()) +
           TellIdeas(ideas);
}
