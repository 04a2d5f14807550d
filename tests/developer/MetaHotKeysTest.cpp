/*
 * Types the same three keys twice, once before the player goes to the street and once after, and
 * expects the coins, the books and the inventory to change in the second round alone.
 */
#include "developer/MetaHotKeys.h"

#include <gtest/gtest.h>

#include "app/benchmarks/GrownPark.h"
#include "developer/AdvancedDebugSystem.h"
#include "meta/StreetVisitor.h"
#include "meta/cards/MetaInventory.h"

TEST(MetaHotKeysTest, GiveOnWharfStreetOnly) {
    const GrownPark park(1, 10);
    const StreetVisitor player(*park.game);
    Process& process = park.game->process;
    AdvancedDebugSystem actions(process.scenes);
    const MetaHotKeys keys(process, actions);
    auto& stats = process.container.Get<GameStats>();
    int ideas = 0;
    const Subscription found =
        process.container.Get<MetaInventory>().Cards().Added.Subscribe([&](const auto&, int) { ++ideas; });
    stats.InvestCoins.Set(7);
    // Read before a key is typed, so the check further down doesn't depend on how many books the
    // park starts with.
    const int books = stats.BusinessBooks.Get();
    const auto typeAll = [&] {
        for (const char* key : {"c", "I", "b"}) keys.Type(key);
    };

    typeAll();
    EXPECT_EQ(stats.InvestCoins.Get(), 7);
    player.Go();
    typeAll();
    EXPECT_EQ(stats.InvestCoins.Get(), 14);
    EXPECT_EQ(stats.BusinessBooks.Get(), books + 1);
    EXPECT_EQ(ideas, 1);
}
