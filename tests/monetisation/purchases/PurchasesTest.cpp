/*
 * Runs whole games on a profile folder and checks that a player gets what each order promised,
 * once and no more, through kills, restarts, cancellations and late answers. A Player sets the
 * store to a mode such as "ready", "defer" or "silent", orders through Purchases, clicks on the
 * store's page and steps the game until the answer has come. Two Players on the same folder share
 * what is saved there, above all orders.json of the store and the prefs. A restart is therefore
 * played by closing the scope of one Player before the next is built, and some tests rewrite
 * orders.json in between.
 */
#include "monetisation/purchases/Purchases.h"

#include <gmock/gmock.h>

#include <algorithm>
#include <fstream>

#include "app/game/Game.h"
#include "core/scenes/MSceneLoader.h"
#include "core/stats/GameStats.h"
#include "economy/boosters/MBoosters.h"
#include "economy/income/IncomeBoosts.h"
#include "engine/content/Json.h"
#include "engine/widgets/Button.h"
#include "monetisation/noads/NoAdsPurchaseScreen.h"
#include "monetisation/offers/items/ItemsOfferController.h"
#include "monetisation/offers/items/ItemsOfferPopup.h"
#include "monetisation/purchases/IAPBlockerPopup.h"
#include "monetisation/purchases/MIAPManager.h"
#include "monetisation/purchases/MNonConsumables.h"
#include "monetisation/purchases/ScriptedIapButton.h"
#include "monetisation/shop/window/ShopWindow.h"
#include "outfits/inventory/MInventory.h"
#include "outfits/items/OutfitsConfig.h"
#include "platform/store/LocalStore.h"
#include "platform/store/LocalStorePage.h"
#include "rewards/boxes/LootBoxInventory.h"
#include "saves/PrefsManager.h"
#include "saves/Records.h"
#include "settings/SavesPopup.h"
#include "support/FullDevice.h"
#include "support/KilledMoments.h"
#include "support/LogLines.h"
#include "support/PassingFolder.h"
#include "ui/base/MUI.h"
#include "ui/queue/QueuedEventsController.h"

namespace {

constexpr auto Gems = "com.vantrell.splashvale.gems_small"; // 80 of them
constexpr auto NoAds = "com.vantrell.splashvale.no_ads";
constexpr auto NoAdsAndIncome = "com.vantrell.splashvale.boostx2";
constexpr auto AllInclusive = "com.vantrell.splashvale.big_boss_offer_level_1";

// A whole game, with its store.
struct Player {
    Game game;

    // The mode of the store is set before the park begins, so that orders left by an earlier run
    // are already answered in that mode. The second that passes afterwards lets them arrive: tests
    // read the balance straight after building a Player.
    explicit Player(const std::filesystem::path& profile, const char* store = "ready")
        : game({.profile = profile, .seed = 1, .clock = WallClock::Read("2026-03-05 14:07:09 +00:00")}) {
        game.process.services.Set("store", store);
        game.BeginInPark();
        Pass(1);
    }
    void Pass(double seconds) {
        // A part of a step counts as a whole one: if the product were 2.5, three steps would run.
        for (int i = 0; i < seconds * Clock::StepsPerSecond; ++i) game.Step();
    }
    // Looks into the last scene anew at each call, so after the park was reloaded it finds the
    // objects of the new one. A reference kept from before a reload doesn't follow.
    template <class T>
    T& Get() {
        return game.process.scenes.All().back()->container.Get<T>();
    }
    // Null while the store shows no page, which is how tests see that an order never got as far as
    // the store.
    LocalStorePage* Page() { return game.process.scenes.All().back()->Root().FindBelow<LocalStorePage>(); }
    // Orders and answers on the store's page, by its cancel button if reallyBuys is false. The
    // first wait lets the page appear, the second lets an immediate answer arrive; in modes such
    // as "late 3" the goods are still missing on return. A failed assertion leaves only this
    // method, and the test goes on.
    void Buy(const std::string& product, bool reallyBuys = true) {
        Get<Purchases>().Buy(product, {});
        Pass(0.1);
        ASSERT_TRUE(Page());
        (reallyBuys ? Page()->_buyButton : Page()->_cancelButton)->Click();
        Pass(0.2);
    }
    int Gems() { return Get<GameStats>().HardBalance().Get(); }
};

// The folder has to stay declared before the profile, whose path is built from it.
struct PurchasesTest : testing::Test {
    PassingFolder folder;
    std::filesystem::path profile = folder.path / "profile";
};

// Replaces the whole list. It is called when no game runs on that profile, since a running one
// could write its own list over it.
void WriteOrders(const std::filesystem::path& profile, const std::string& orders) {
    std::ofstream(profile / "orders.json") << orders;
}

} // namespace

TEST_F(PurchasesTest, KilledAtAnyMomentThePlayerHasWhatWasPaidOnce) {
    std::vector<std::filesystem::path> kills;
    // The store's list at the moment when the purchase is announced, before the store has noted
    // that the goods were taken.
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
    // Each copy gets the order back as still to be delivered. A copy from before the gems were
    // saved must give them now, and a later one must know that it has already done so; both end at
    // 80 more. The second start would show gems that are given again.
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
    // This Player lives for one line only: a restart by itself approves nothing.
    EXPECT_FALSE(Player(profile, "defer").Get<MNonConsumables>().GetUnit<NoAdsNonConsumable>().Activated());
    // The first start delivers the approved order, the second only loads what was saved. The box
    // index stays 1 in both, so the box came once, while the queue of events is held only in the
    // start that delivered.
    for (int start = 0; start < 2; ++start) {
        Player player(profile);
        EXPECT_TRUE(player.Get<MNonConsumables>().GetUnit<UltimateOfferNonConsumable>().Activated());
        EXPECT_EQ(player.Get<LootBoxInventory>().LastLootBoxIndex(), 1); // the box that comes with it
        EXPECT_EQ(player.Get<QueuedEventsController>().IsHeld(), start == 0) << "as if it had been bought just now";
    }
}

TEST_F(PurchasesTest, NobodyPaysForAPartOfWhatWaitsNorForTheWhole) {
    // Opens the shop and collects the products whose cards are shown but can't be pressed.
    const auto resting = [](Player& player) {
        auto& shop = player.Get<MUI>().GetWindow<ShopWindow>();
        shop.SetChestsState(true, false);
        shop.ContinueOpen(); // past the queue
        player.Pass(0.1);
        std::vector<std::string> products;
        for (const auto* card : shop.Owner().FindAllBelow<ScriptedIapButton>())
            if (card->IsActive() && !card->Owner().Find<Button>()->_isInteractable)
                products.push_back(card->_productID);
        return products;
    };
    // Each case names the ordered product and the cards that must rest meanwhile. The match is
    // exact, so the ordered product itself must not be among the resting ones.
    for (const auto& [ordered, rest] : {std::pair{NoAdsAndIncome, std::vector<std::string>{NoAds, AllInclusive}},
                                        {NoAds, {NoAdsAndIncome, AllInclusive}}}) {
        SCOPED_TRACE(ordered);
        // A profile for each case, so that the waiting order of one doesn't make cards rest in the
        // other.
        const std::filesystem::path own = folder.path / ordered;
        {
            Player player(own, "defer");
            // This order is neither confirmed nor cancelled. It must not count as waiting after
            // the restart, which is why no card rests at first in the next run.
            player.Get<Purchases>().Buy(AllInclusive, {}); // and the game ends on the store's page
            player.Pass(0.1);
        }
        {
            Player player(own, "defer");
            EXPECT_THAT(resting(player), testing::IsEmpty());
            player.Buy(ordered);
            EXPECT_THAT(resting(player), testing::UnorderedElementsAreArray(rest));
        }
        Player player(own, "defer");
        EXPECT_THAT(resting(player), testing::UnorderedElementsAreArray(rest)) << "the store says so anew";
        // The waiting order is now approved, and with nothing left to wait for no card may rest.
        player.game.process.services.Set("store", "ready");
        player.Pass(1);
        EXPECT_THAT(resting(player), testing::IsEmpty());
    }
}

// Each answer of the store to an order x each to the next one of the same product.
TEST_F(PurchasesTest, TwoOrdersBringWhatEachOfThemShowedHoweverTheStoreAnswers) {
    // isBought tells which button is clicked on the page, isPaid whether goods must come in the
    // end. "defer" counts as paid because each round ends with a "ready" store, which approves
    // what was deferred.
    struct Answer {
        const char* store;
        bool isBought, isPaid;
    };
    constexpr Answer Answers[] = {{"ready", true, true},
                                  {"late 2", true, true},
                                  {"defer", true, true},
                                  {"fail", true, false},
                                  {"ready", false, false}};
    // One game goes through all 25 pairs, so a promise left over from one round would spoil the
    // sum of a later one. The balance is therefore read anew in each round.
    Player player(profile);
    auto& boosters = player.Get<MBoosters>();
    const auto order = [&player](const Answer& answer) {
        player.game.process.services.Set("store", answer.store);
        player.Buy(Gems, answer.isBought);
        player.game.Pause(); // the player looked at something else meanwhile
        player.game.Resume();
    };
    for (const Answer& first : Answers)
        for (const Answer& second : Answers) {
            SCOPED_TRACE(fmt::format("{} {}, {} {}", first.store, first.isBought, second.store, second.isBought));
            const int before = player.Gems();
            // The booster has to be active when the first order is made and over before the
            // second, so that the two promise different amounts for the same product.
            boosters.AddBooster(BoosterType::GemMultiplier, 1);
            boosters.GetBooster(BoosterType::GemMultiplier).Activate();
            order(first);
            player.game.process.clock.Shift(std::chrono::hours(1)); // the booster has ended
            player.Pass(0.1);
            order(second);
            // Approves what was deferred, and the wait outlasts "late 2".
            player.game.process.services.Set("store", "ready");
            player.Pass(2.5);
            // The first order promised twice 80, the second 80. "late 2" and then "ready" bring
            // 160 + 80 = 240, a failed one and then a deferred one 80, a failed and a cancelled
            // one nothing.
            EXPECT_EQ(player.Gems(), before + first.isPaid * 2 * 80 + second.isPaid * 80);
        }
    EXPECT_EQ(player.Get<PrefsManager>().GetString("Purchases_Ordered"), "{}") << "all are answered";
}

TEST_F(PurchasesTest, ACancelledOrderTakesNothingFromTheOneBeforeTheRestart) {
    int before = 0;
    {
        Player player(profile);
        before = player.Gems();
        auto& boosters = player.Get<MBoosters>();
        boosters.AddBooster(BoosterType::GemMultiplier, 1);
        boosters.GetBooster(BoosterType::GemMultiplier).Activate();
        // The order is confirmed but not answered in this run, so its doubled promise has to
        // outlive the restart.
        player.game.process.services.Set("store", "silent");
        player.Buy(Gems);
        player.game.process.clock.Shift(std::chrono::hours(1));
        player.Pass(0.1);
    }
    // The old order is answered only after five seconds, which leaves time to cancel a new one of
    // the same product first.
    Player player(profile, "late 5");
    while (!player.Get<MIAPManager>().IsInitialized()) player.Pass(0.1);
    player.Buy(Gems, false);
    EXPECT_EQ(player.Gems(), before);
    player.Pass(5);
    // The cancelled order was made without a booster. Had it used up or replaced the older
    // promise, only 80 would come instead of 160.
    EXPECT_EQ(player.Gems(), before + 2 * 80);
}

TEST_F(PurchasesTest, AnAnswerWithoutANumberBringsTheBestThatMayBeMeant) {
    Player player(profile);
    const int before = player.Gems();
    // Plants a promise of twice the gems, while the order cancelled next was made at the plain
    // amount. Two answers then come that don't say which order they belong to.
    player.Get<PrefsManager>().SetString("Purchases_Ordered", fmt::format(R"({{"{}":{{"GemTimes":2}}}})", Gems));
    player.Buy(Gems, false);
    for (const char* transaction : {"1", "2"})
        player.Get<MIAPManager>().ProcessPurchase({.id = Gems, .transactionId = transaction});
    // Each of the two transactions brings 2 * 80, so 320 in all; at the plain amount it would be
    // 160.
    EXPECT_EQ(player.Gems(), before + 2 * 2 * 80);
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
        // Without these steps the game would not yet have noticed that the hour is over, and the
        // third order could still promise double.
        player.Pass(0.1);
        player.Buy(Gems);
    }
    // All three orders were deferred and are approved together in this start: two at 160 and the
    // last at 80 make 400.
    EXPECT_EQ(Player(profile).Gems(), before + 2 * 80 + 2 * 80 + 80);
}

TEST_F(PurchasesTest, EachOrderBringsThePieceThatItShowedInWhateverOrderTheyAreApproved) {
    // Puts the piece on offer and presses the buy button of the popup, but leaves the store's page
    // open, so that the caller decides when it is answered.
    const auto order = [](Player& player, const OutfitItemConfig& piece) {
        auto& offer = player.Get<ItemsOfferController>();
        offer.CurrentItem.Set(&piece); // on that day
        offer.OpenPopupFromButton();
        player.Pass(1);
        player.Get<MUI>().GetWindow<ItemsOfferPopup>()._buyButton->Owner().Find<Button>()->Click();
        player.Pass(0.1);
    };
    std::vector<std::string> shown;
    std::vector<std::filesystem::path> kills;
    {
        Player player(profile, "defer");
        // Both pieces have the same rarity, so that can't tell their orders apart.
        std::vector<const OutfitItemConfig*> pieces;
        for (const OutfitItemConfig* piece : player.Get<OutfitsConfig>().GetAllItems())
            if (piece->Rarity == OutfitRarity::Epic) pieces.push_back(piece);
        // The names are copied because the configs they come from belong to this game, which ends
        // before they are compared.
        shown = {pieces[0]->SetPartID(), pieces[1]->SetPartID()};
        order(player, *pieces[0]);
        player.Page()->_buyButton->Click();
        player.Pass(0.2);
        order(player, *pieces[1]);
        // Only the confirmation of the second order is cut by kills; the first is complete in
        // every copy.
        kills = ProfilesOfKillsWithin(profile, folder.path / "kills", [&] {
            player.Page()->_buyButton->Click();
            player.Pass(0.2);
        });
    }
    std::vector<LocalStore::Order> orders;
    ASSERT_TRUE(ReadRecord("orders", ReadFile(profile / "orders.json"), orders));
    ASSERT_EQ(orders.size(), 2u);
    // The store now answers the second order first. Giving the pieces in the sequence in which
    // they were asked for would fail.
    std::ranges::reverse(orders);
    kills.push_back(profile); // or none
    for (const auto& killed : kills) {
        // Every copy gets both orders, even one killed right after the click. What the second
        // order showed must therefore have been saved before its page was answered.
        WriteOrders(killed, WriteRecord(orders));
        Player player(killed);
        std::vector<std::string> came;
        for (const auto& item : player.Get<MInventory>().Items()) came.push_back(item->Config.SetPartID());
        EXPECT_THAT(came, testing::ElementsAre(shown[1], shown[0])) << killed;
    }
}

TEST_F(PurchasesTest, AnOrderOfAnOlderGameBringsWhatThatPromised) {
    int before = 0;
    {
        Player player(profile);
        before = player.Gems();
        auto& prefs = player.Get<PrefsManager>();
        // The promises are kept here under two keys of their own, by product and not by order: a
        // factor for the gems, and a set with a body part for the piece.
        prefs.SetString("Purchases_GemTimes", fmt::format(R"({{"{}":2}})", Gems));
        prefs.SetString("ItemsOffer_Asked",
                        R"({"com.vantrell.splashvale.items_offer_common":{"Set":"PoolBoy","BodyPart":"Legs"}})");
    }
    // Written after the game above has ended. The orders carry nothing but product, transaction
    // and state, so what they bring has to come from the two prefs.
    WriteOrders(profile, fmt::format(R"([{{"_product":"{}","_transaction":"1","_state":1}},
                                         {{"_product":"{}","_transaction":"2","_state":1}}])",
                                     Gems, "com.vantrell.splashvale.items_offer_common"));
    Player player(profile);
    EXPECT_EQ(player.Gems(), before + 2 * 80);
    EXPECT_EQ(player.Get<MInventory>().Items().Items().back()->Config.SetPartID(), "PoolBoyLegs");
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
        // Only some tenths of the three seconds have passed, and neither the pause nor the return
        // may bring the gems early.
        EXPECT_EQ(player.Gems(), before);
        player.Pass(3);
        EXPECT_EQ(player.Gems(), before + 80);
        player.game.process.services.Set("store", "silent");
        player.Buy(Gems);
        EXPECT_EQ(player.Gems(), before + 80);
    }
    // The silent order is answered by the next start, so both orders have brought 80 by now.
    EXPECT_EQ(Player(profile).Gems(), before + 160);
}

TEST_F(PurchasesTest, ThanksForNoMoreAdBreaksComeOnceAlsoIfTheParkWasJustChanging) {
    Player player(profile, "defer");
    // Approves the waiting order shortly after the park began to reload, then counts how often the
    // thanks open within 20 seconds.
    const auto thanksInTheNextPark = [&player] {
        player.Get<MSceneLoader>().ReloadActivePark();
        player.Pass(0.1);
        player.game.process.services.Set("store", "ready");
        int times = 0;
        bool wasOpen = false;
        for (int step = 0; step < 20 * Clock::StepsPerSecond; ++step) {
            player.game.Step();
            const bool isOpen = player.Get<MUI>().GetWindow<NoAdsPurchaseScreen>().IsOpened.Get();
            // Counts only the change from closed to open: closed, open, open, closed makes one.
            // The exchange stands on the left of the && so that it runs at every step and wasOpen
            // stays up to date.
            times += !std::exchange(wasOpen, isOpen) && isOpen;
        }
        return times;
    };
    player.Buy(NoAds);
    EXPECT_EQ(thanksInTheNextPark(), 1);
    // Another change of park must not repeat the thanks.
    EXPECT_EQ(thanksInTheNextPark(), 0);
}

TEST_F(PurchasesTest, WhoCancelsOrCantPayGetsNothing) {
    Player player(profile);
    const int before = player.Gems();
    int failed = 0;
    player.Get<MIAPManager>().PurchaseFailed.Subscribe([&](const StoreProduct&) { ++failed; }).ForGood();
    player.Buy(Gems, false);
    EXPECT_EQ(failed, 1);
    // This time the player does confirm, and it is the store that refuses. Both ways are announced
    // by PurchaseFailed.
    player.game.process.services.Set("store", "fail");
    player.Buy(Gems);
    EXPECT_EQ(failed, 2);
    const LogLines log;
    // A product that the store doesn't know is stopped with a log line before any page opens.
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
        // The device is full as long as this object lives.
        const FullDevice full(0);
        player.Pass(2);
        const auto& told = player.Get<MUI>().GetWindow<SavesPopup>();
        EXPECT_TRUE(told.IsOpened.Get());
        // Closed by hand, so that the check below proves that the order opened it again.
        player.Get<MUI>().CloseWindow<SavesPopup>();
        player.Get<Purchases>().Buy(Gems, {});
        player.Pass(0.2);
        EXPECT_FALSE(player.Page());
        EXPECT_EQ(failed, 1);
        EXPECT_TRUE(told.IsOpened.Get());
    }
    player.Pass(2);
    std::filesystem::create_directories(profile / "orders.json.new/full"); // only the store's own list can't be written
    // Here the page does open, as Buy() asserts, and the purchase fails only afterwards, when the
    // store can't note the order.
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
        // The bundle is activated first, then the two units that it brings with it, no ads before
        // the income.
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
    // The new device has the store's orders but no saves. The folder must exist first, since
    // writing a file doesn't create it.
    std::filesystem::create_directory(newDevice);
    WriteOrders(newDevice, orders);
    Player player(newDevice);
    const auto& ultimate = player.Get<MNonConsumables>().GetUnit<UltimateOfferNonConsumable>();
    // The start alone doesn't bring back what was already delivered elsewhere; the player has to
    // ask for it.
    EXPECT_FALSE(ultimate.Activated());
    player.Get<MIAPManager>().RestorePurchases();
    player.Pass(0.2);
    EXPECT_TRUE(ultimate.Activated());
    // The box came with the purchase itself and is not given a second time by restoring.
    EXPECT_TRUE(player.Get<LootBoxInventory>().IsEmpty());
}
