/*
 * Checks that values which belong together, such as a price and what it buys, reach the saves in
 * one write. ExpectEither reads the keys before and after an action, and ProfilesOfKillsWithin
 * gives it a profile for each write that the action caused. Each of those must hold all the old
 * values or all the new ones, never a mixture. KeyOf leads from a reward to the key to watch for
 * it.
 */
#pragma once
#include <gtest/gtest.h>

#include "app/benchmarks/GrownPark.h"
#include "app/game/Game.h"
#include "engine/scene/Scene.h"
#include "park/levels/Level.h"
#include "rewards/Reward.h"
#include "rewards/boxes/ChestReward.h"
#include "rewards/meta/MetaRewards.h"
#include "saves/PrefKeys.h"
#include "saves/SaveStore.h"
#include "support/KilledMoments.h"
#include "support/PassingFolder.h"

// A whole game whose saves are looked at as they are after each write: whoever is killed then goes on with that.
struct PaidOrGivenPark {
    static constexpr const char* Boosters = "BoostersSave";
    static constexpr const char* BoxesEver = "Pref_Loot_Box_Index_In_Inventory"; // counts those that the player got

    GrownPark park{1, 0};
    PassingFolder folder;

    template <class T>
    T& Get() {
        return park.CurrentLevel().In().container.Get<T>();
    }
    // The types are tried in turn, and a reward that is none of them counts as a booster: a new
    // kind with a key of its own needs a line here.
    static std::string KeyOf(const Reward& reward) { // under which the player has what it gives
        if (dynamic_cast<const GemsReward*>(&reward)) return PrefKeys::HardValue;
        if (dynamic_cast<const TicketsReward*>(&reward)) return PrefKeys::Tickets;
        if (dynamic_cast<const BusinessBooksReward*>(&reward)) return PrefKeys::BusinessBooks;
        if (dynamic_cast<const ChestReward*>(&reward)) return BoxesEver;
        return dynamic_cast<const MoneyReward*>(&reward) ? PrefKeys::FastChangingData : Boosters;
    }
    // Opens a copy, so that this store and the running game don't share files. A key that isn't
    // saved reads as empty text, so going from nothing to 5 counts as a change.
    std::vector<std::string> Saved(const std::filesystem::path& profile, const std::vector<std::string>& keys) const {
        const std::filesystem::path copy = folder.path / "read";
        // The copy doesn't overwrite, so files left from the last call would make it throw.
        std::filesystem::remove_all(copy);
        std::filesystem::copy(profile, copy, std::filesystem::copy_options::recursive);
        const SaveStore store(copy, false);
        std::vector<std::string> values;
        for (const std::string& key : keys) {
            const SaveStore::Value* value = store.Find(key);
            values.push_back(!value                                        ? ""
                             : std::holds_alternative<int>(*value)         ? std::to_string(std::get<int>(*value))
                             : std::holds_alternative<std::string>(*value) ? std::get<std::string>(*value)
                                                                           : std::to_string(std::get<float>(*value)));
        }
        return values;
    }

    // Each of the keys changes, and all of them in the same write.
    void ExpectEither(const std::string& what, const std::vector<std::string>& keys,
                      const std::function<void()>& act) const {
        SCOPED_TRACE(what);
        const auto before = Saved(park.game->Profile(), keys);
        // The text also names the folder of the copies, which aren't overwritten either: give each
        // call on one park a different text.
        const auto kills = ProfilesOfKillsWithin(park.game->Profile(), folder.path / what, act);
        const auto after = Saved(park.game->Profile(), keys);
        // A key that stays the same would look right after any write and prove nothing about the
        // order.
        for (std::size_t i = 0; i < keys.size(); ++i) EXPECT_NE(before[i], after[i]) << keys[i];
        // Has to stop the check here, since back() below needs at least one profile.
        ASSERT_FALSE(kills.empty());
        for (const auto& kill : kills) {
            const auto left = Saved(kill, keys);
            EXPECT_TRUE(left == before || left == after) << "after write " << kill.filename();
        }
        EXPECT_EQ(Saved(kills.back(), keys), after);
    }
};
