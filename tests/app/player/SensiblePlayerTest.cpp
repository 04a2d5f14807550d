/*
 * Puts parks into a state where one decision of the automatic player is left to make, and checks
 * that decision: to close a window with nothing more to buy, and to spend gems on perks for time
 * away only when asked for all. The last test checks the gems that a grown park starts with.
 */
#include "app/player/SensiblePlayer.h"

#include <gtest/gtest.h>

#include "app/benchmarks/GrownPark.h"
#include "app/game/Game.h"
#include "core/stats/GameStats.h"
#include "core/stats/LevelStats.h"
#include "economy/buffs/GlobalBuffMediator.h"
#include "economy/perks/GlobalBuffButton.h"
#include "economy/upgrades/LevelUpgradeScreen.h"
#include "economy/upgrades/MLevelUpgrades.h"
#include "engine/scene/Scene.h"
#include "meta/cards/MetaInventory.h"
#include "park/levels/Level.h"
#include "park/levels/MGame.h"
#include "ui/base/MUI.h"

TEST(SensiblePlayer, LeavesTheUpgradesWhenAllAreBought) {
    GrownPark park(1, 0);
    Container& scene = park.CurrentLevel().In().container;
    auto& upgrades = scene.Get<MLevelUpgrades>();
    // A reference, so the loop below sees the list shrink with each purchase.
    const auto& left = upgrades.LevelUpgradeSaveLoader().UncompletedUpgrades;
    park.game->process.container.Get<LevelStats>().Money.Set(1e99);
    // The upgrades are bought directly, and the assertion in the loop ends the test if one is
    // refused, where the loop would otherwise go on for good.
    scene.Get<MetaInventory>().SetCustomPower(1000); // as by ideas
    while (!left.empty()) ASSERT_TRUE(upgrades.Buy(*left.front()));

    MUI& ui = scene.Get<MUI>();
    ui.ShowWindow<LevelUpgradeScreen>();
    SensiblePlayer player(*park.game);
    for (int i = 0; i < 60; ++i) {
        park.game->Step();
        player.Step();
    }
    EXPECT_FALSE(ui.GetWindow<LevelUpgradeScreen>().IsOpened.Get());
}

// A quest may ask for any; else who plays has no use for those that work while nobody does.
TEST(SensibleBuyer, GetsPerksForTimeAwayOnlyWhenNoOthersAreLeft) {
    GrownPark park(1, 0);
    Scene& scene = park.CurrentLevel().In();
    auto& perks = scene.container.Get<GlobalBuffMediator>();
    // Brings the other perks to their highest level, so that those left are the ones for time
    // away.
    for (const auto& perk : perks.Lists())
        while (!perk->IsMax() && !perk->Kind().starts_with("OfflineIncome")) perks.GiveOneMore(*perk);
    park.game->process.container.Get<GameStats>().RegisterHardTransaction(1000);
    park.Run(1);
    // Behind a locked button nothing might be bought at all, and the first check below would then
    // pass for the wrong reason.
    ASSERT_TRUE(scene.Root().FindBelow<GlobalBuffButton>()->IsUnlocked());

    const SensibleBuyer buyer(park.game->process, scene);
    const int left = perks.LevelsLeft();
    buyer.BuyPerks(SensibleBuyer::Perks::ForPlay);
    EXPECT_EQ(perks.LevelsLeft(), left);
    buyer.BuyPerks(SensibleBuyer::Perks::All);
    // Exactly one level, though 1000 gems were handed out.
    EXPECT_EQ(perks.LevelsLeft(), left - 1);
}

TEST(GrownPark, HasEarnedAGemForEachStar) {
    const GrownPark park(1, 0);
    const int stars = park.CurrentLevel().In().container.Get<MGame>().LevelStarsAmount.Get();
    // Keeps the comparison below from passing with zero on both sides.
    EXPECT_GT(stars, 0);
    EXPECT_EQ(park.game->process.container.Get<GameStats>().HardBalance().Get(), stars);
}
