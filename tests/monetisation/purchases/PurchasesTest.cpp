#include "monetisation/purchases/Purchases.h"

#include <gtest/gtest.h>

#include <fstream>

#include "app/game/Game.h"
#include "core/stats/GameStats.h"
#include "economy/boosters/MBoosters.h"
#include "economy/income/IncomeBoosts.h"
#include "engine/content/Json.h"
#include "engine/widgets/Button.h"
#include "monetisation/purchases/IAPBlockerPopup.h"
#include "monetisation/purchases/MIAPManager.h"
#include "monetisation/purchases/MNonConsumables.h"
#include "platform/store/LocalStorePage.h"
#include "rewards/boxes/LootBoxInventory.h"
#include "saves/PrefsManager.h"
#include "settings/SavesPopup.h"
#include "support/FullDevice.h"
#include "support/KilledMoments.h"
#include "support/LogLines.h"
#include "support/PassingFolder.h"
#include "ui/base/MUI.h"
#include "ui/queue/QueuedEventsController.h"

namespace {

constexpr auto Gems = "com.vantrell.splashvale.gems_small"; // 80 of them
constexpr auto NoAdsAndIncome = "com.vantrell.splashvale.boostx2";
constexpr auto AllInclusive = "com.vantrell.splashvale.big_boss_offer_level_1";

// A whole game, with its store.
struct Player {
    Game game;

    explicit Player(const std::filesystem::path& profile, const char* store = "ready")
        : game({.profile = profile, .seed = 1, .clock = WallClock::Read("2026-03-05 14:07:09 +00:00")}) {
        game.process.services.Set("store", store);
        game.BeginInPark();
        Pass(1);
    }
    void Pass(double seconds) {
        for (int i = 0; i < seconds * Clock::StepsPerSecond; ++i) game.Step();
    }
    template <class T>
    T& Get() {
        return game.process.scenes.All().back()->container.Get<T>();
    }
    LocalStorePage* Page() { return game.process.scenes.All().back()->Root().FindBelow<LocalStorePage>(); }
    void Buy(const std::string& product, bool reallyBuys = true) {
        Get<Purchases>().Buy(product, {});
        Pass(0.1);
        ASSERT_TRUE(Page());
        (reallyBuys ? Page()->_buyButton : Page()->_cancelButton)->Click();
        Pass(0.2);
    }
    int Gems() { return Get<GameStats>().HardBalance().Get(); }
};

struct PurchasesTest : testing::Test {
    PassingFolder folder;
    std::filesystem::path profile = folder.path / "profile";
};

void WriteOrders(const std::filesystem::path& profile, const std::string& orders) {
    std::ofstream(profile / "orders.json") << orders;
}

} // namespace

TEST_F(PurchasesTest, KilledAtAnyMomentThePlayerHasWhatWasPaidOnce) {
    std::vector<std::filesystem::path> kills;
    std::string paid;
    int before = 0;
    {
        Player player(profile);
        before = player.Gems();
        kills = ProfilesOfKillsWithin(profile, folder.path / "kills", [&] {
            player.Get<MIAPManager>()
                .PurchaseSucceeded.Subscribe([&](const StoreProduct&) { paid = ReadFile(profile / "orders.json"); })
                .ForGood();
            player.Buy(Gems);
        });
        EXPECT_EQ(player.Gems(), before + 80);
    }
    ASSERT_FALSE(kills.empty());
    ASSERT_NE(paid, ReadFile(profile / "orders.json")); // the store has heard that it was taken
    for (const auto& killed : kills) {
        WriteOrders(killed, paid); // but not before it was saved
        for (int start = 0; start < 2; ++start) EXPECT_EQ(Player(killed).Gems(), before + 80) << killed;
    }
}

TEST_F(PurchasesTest, WhatIsApprovedAfterARestartIsGivenOnceWithoutAnyWindow) {
    {
        Player player(profile, "defer");
        int pending = 0;
        player.Get<MIAPManager>().PurchasePending.Subscribe([&](const StoreProduct&) { ++pending; }).ForGood();
        player.Buy(AllInclusive);
        EXPECT_EQ(pending, 1);
        EXPECT_FALSE(player.Get<MNonConsumables>().GetUnit<UltimateOfferNonConsumable>().Activated());
    }
    EXPECT_FALSE(Player(profile, "defer").Get<MNonConsumables>().GetUnit<NoAdsNonConsumable>().Activated());
    for (int start = 0; start < 2; ++start) {
        Player player(profile);
        EXPECT_TRUE(player.Get<MNonConsumables>().GetUnit<UltimateOfferNonConsumable>().Activated());
        EXPECT_EQ(player.Get<LootBoxInventory>().LastLootBoxIndex(), 1); // the box that comes with it
        EXPECT_EQ(player.Get<QueuedEventsController>().IsHeld(), start == 0) << "as if it had been bought just now";
    }
}

TEST_F(PurchasesTest, EachOrderBringsAsManyGemsAsItPromisedHoweverLate) {
    int before = 0;
    {
        Player player(profile, "defer");
        before = player.Gems();
        auto& boosters = player.Get<MBoosters>();
        boosters.AddBooster(BoosterType::GemMultiplier, 1);
        boosters.GetBooster(BoosterType::GemMultiplier).Activate();
        player.Buy(Gems);
        player.Buy(Gems);
        player.game.process.clock.Shift(std::chrono::hours(1)); // the booster has ended
        player.Pass(0.1);
        player.Buy(Gems);
    }
    EXPECT_EQ(Player(profile).Gems(), before + 2 * 80 + 2 * 80 + 80);
}

TEST_F(PurchasesTest, AStoreThatAnswersLateOrOnlyNextTimeGivesAllTheSame) {
    int before = 0;
    {
        Player player(profile);
        before = player.Gems();
        player.game.process.services.Set("store", "late 3");
        player.Buy(Gems);
        player.game.Pause(); // the player looked at something else meanwhile
        player.game.Resume();
        EXPECT_EQ(player.Gems(), before);
        player.Pass(3);
        EXPECT_EQ(player.Gems(), before + 80);
        player.game.process.services.Set("store", "silent");
        player.Buy(Gems);
        EXPECT_EQ(player.Gems(), before + 80);
    }
    EXPECT_EQ(Player(profile).Gems(), before + 160);
}

TEST_F(PurchasesTest, WhoCancelsOrCantPayGetsNothing) {
    Player player(profile);
    const int before = player.Gems();
    int failed = 0;
    player.Get<MIAPManager>().PurchaseFailed.Subscribe([&](const StoreProduct&) { ++failed; }).ForGood();
    player.Buy(Gems, false);
    EXPECT_EQ(failed, 1);
    player.game.process.services.Set("store", "fail");
    player.Buy(Gems);
    EXPECT_EQ(failed, 2);
    const LogLines log;
    player.Get<Purchases>().Buy("com.studio.nothing", {});
    EXPECT_TRUE(log.Has("Product ID missing or product not available for purchasing"));
    player.Pass(0.2);
    EXPECT_FALSE(player.Page());
    EXPECT_EQ(player.Gems(), before);
}

TEST_F(PurchasesTest, NobodyPaysWhileTheDeviceKeepsNothing) {
    Player player(profile);
    const int before = player.Gems();
    int failed = 0;
    player.Get<MIAPManager>().PurchaseFailed.Subscribe([&](const StoreProduct&) { ++failed; }).ForGood();
    {
        const FullDevice full(0);
        player.Pass(2);
        const auto& told = player.Get<MUI>().GetWindow<SavesPopup>();
        EXPECT_TRUE(told.IsOpened.Get());
        player.Get<MUI>().CloseWindow<SavesPopup>();
        player.Get<Purchases>().Buy(Gems, {});
        player.Pass(0.2);
        EXPECT_FALSE(player.Page());
        EXPECT_EQ(failed, 1);
        EXPECT_TRUE(told.IsOpened.Get());
    }
    player.Pass(2);
    std::filesystem::create_directory(profile / "orders.json.new"); // only the store's own list can't be written
    player.Buy(Gems);
    EXPECT_EQ(failed, 2);
    EXPECT_EQ(player.Gems(), before);
}

TEST_F(PurchasesTest, WhatLastsIsThereAfterEachStartAndIsRestoredWithoutItsExtras) {
    {
        Player player(profile);
        const auto& units = player.Get<MNonConsumables>();
        std::string order;
        units.GetUnit<MNonConsumables::NoAdsAndIncomeNonConsumable>()
            .UnitActivated.Subscribe([&] { order += 'b'; })
            .ForGood();
        units.GetUnit<NoAdsNonConsumable>().UnitActivated.Subscribe([&] { order += 'n'; }).ForGood();
        units.GetUnit<PermanentIncomeNonConsumable>().UnitActivated.Subscribe([&] { order += 'i'; }).ForGood();
        player.Buy(NoAdsAndIncome);
        EXPECT_EQ(order, "bni");
        EXPECT_EQ(player.Get<IncomeBoosts>().PermanentBoost.Get(), 2);
        player.Buy(AllInclusive);
    }
    const std::string orders = ReadFile(profile / "orders.json");
    {
        Player player(profile);
        EXPECT_EQ(player.Get<IncomeBoosts>().PermanentBoost.Get(), 2);
        const auto& units = player.Get<MNonConsumables>();
        EXPECT_TRUE(units.GetUnit<MNonConsumables::NoAdsAndIncomeNonConsumable>().Activated());
        EXPECT_TRUE(units.GetUnit<NoAdsNonConsumable>().Activated());
        EXPECT_TRUE(units.GetUnit<PermanentIncomeNonConsumable>().Activated());
    }

    const std::filesystem::path newDevice = folder.path / "new";
    std::filesystem::create_directory(newDevice);
    WriteOrders(newDevice, orders);
    Player player(newDevice);
    const auto& ultimate = player.Get<MNonConsumables>().GetUnit<UltimateOfferNonConsumable>();
    EXPECT_FALSE(ultimate.Activated());
    player.Get<MIAPManager>().RestorePurchases();
    player.Pass(0.2);
    EXPECT_TRUE(ultimate.Activated());
    EXPECT_TRUE(player.Get<LootBoxInventory>().IsEmpty());
}
