/*
 * Gives tests a running park in which the street is already allowed and one idea is owned;
 * settings, saved answers and the idea are all put in place before the park starts.
 */
#pragma once
#include <gtest/gtest.h>

#include <fstream>

#include "app/benchmarks/GrownPark.h"
#include "app/game/Game.h"
#include "engine/scene/Scene.h"
#include "meta/cards/MetaInventory.h"
#include "park/levels/Level.h"
#include "saves/PrefsManager.h"

// A park with Wharf Street, and one new idea.
struct StreetPark : testing::Test {
    GrownPark park{1, 0};

    StreetPark() {
        std::ofstream(park.game->Profile() / "remote.json") << R"({"use_meta": true})";
        Get<PrefsManager>().SetInt("PrefMetaChecked", 1);
        Get<PrefsManager>().SetInt("PrefMetaCheckingResult", 1);
        Get<MetaInventory>().AddItem(Get<MetaConfig>().Cards().front());
        park.Start();
    }
    // Looks in the level that is current at the time of the call.
    template <class T>
    T& Get() {
        return park.CurrentLevel().In().container.Get<T>();
    }
    MetaCard& Idea() { return **Get<MetaInventory>().Cards().begin(); }
};
