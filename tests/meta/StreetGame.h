/*
 * Starts the process with its services but no park, and lets a test restart it, hand out ideas or
 * ask whether a park would have the street. Each new process needs Load again, since the services
 * live in its container.
 */
#pragma once
#include "engine/content/Services.h"
#include "meta/cards/MetaInventory.h"
#include "meta/park/MetaChecker.h"
#include "saves/cloud/CloudBootstrapPart.h"
#include "start/process/AddInterface.h"
#include "support/SavedGame.h"

// A game without a park, with all that Wharf Street has once a process.
struct StreetGame : SavedGame {
    StreetGame() { Load(); }
    void Load() {
        AddInterface(*process);
        MakeServices(process->container, "config/Services");
    }
    void StartAgain(std::chrono::seconds later = {}) {
        // Read before Start, after which the clock is set anew.
        const Instant then = process->clock.Now() + later;
        Start();
        process->clock.StartAt(then, std::chrono::minutes(0));
        Load();
    }
    void TakeCloudCopy() { Get<CloudBootstrapPart>().CloudGameReload.Raise(); }

    MetaInventory& Inventory() { return Get<MetaInventory>(); }
    const MetaCardConfig& Config(std::size_t which) { return Get<MetaConfig>().Cards()[which]; }
    MetaCard& Give(std::size_t which) { return *Inventory().AddItem(Config(which)); }
    double Coins() { return Get<GameStats>().InvestCoins.Get(); }

    // The park begins, and asks whether there is a street.
    bool EnterPark(int number, bool isEvent = false) {
        Get<GameStats>().SetLevelNumber(number);
        // Lives only for this question; the level's config goes in before the checker that is made
        // beside it.
        Container park(&process->container);
        park.Make<LevelConfig>(Get<GameConfig>().GetLevelConfig(number));
        park.Make<MetaChecker>(!isEvent);
        return park.Get<MetaChecker>().UseMeta();
    }
};
