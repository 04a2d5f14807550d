/*
 * Fills the piggy bank through level upgrades in a grown park and checks what it holds, when it
 * can be bought, how its screen and the upgrades screen replace each other, and that each payment
 * brings the gems of the bank it was made for. The fixture's helpers act as player, store and
 * clock: Upgrade puts gems in, Order leaves a purchase waiting, Pay hands in a transaction
 * directly, GoOn moves time, and StartAgain starts the park anew on what was saved. An upgrade
 * adds 5 gems up to a limit of 200, and the amounts expected in the tests follow from that.
 */
#include <gtest/gtest.h>

#include "analytics/MAnalytics.h"
#include "app/benchmarks/GrownPark.h"
#include "app/game/Game.h"
#include "core/stats/GameStats.h"
#include "core/stats/LevelStats.h"
#include "economy/buying/BuyButton.h"
#include "economy/upgrades/LevelUpgradeRecord.h"
#include "economy/upgrades/LevelUpgradeScreen.h"
#include "economy/upgrades/MLevelUpgrades.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Rect.h"
#include "monetisation/piggybank/MPiggyBank.h"
#include "monetisation/piggybank/view/MiniPiggyBankView.h"
#include "monetisation/piggybank/view/PiggyBankScreen.h"
#include "monetisation/purchases/MIAPManager.h"
#include "monetisation/purchases/OrderPromises.h"
#include "monetisation/purchases/Purchases.h"
#include "park/levels/Level.h"
#include "park/screen/GameScreen.h"
#include "platform/store/LocalStorePage.h"
#include "saves/PrefKeys.h"
#include "saves/PrefsManager.h"
#include "saves/SaveStore.h"
#include "support/KilledMoments.h"
#include "support/PassingFolder.h"
#include "support/Reports.h"
#include "ui/base/MUI.h"
#include "ui/queue/QueuedEventsController.h"
#include "ui/screen/ScreenButton.h"

namespace {

struct PiggyBankTest : testing::Test {
    GrownPark park{1, 0, 1};
    PassingFolder folder;

    template <class T>
    T& Get() {
        // Resolved through the current level on each call, so after StartAgain it reaches the
        // level that is current then.
        return park.CurrentLevel().In().container.Get<T>();
    }
    const PiggyBankProgress& Progress() { return Get<MPiggyBank>().Progress(); }
    int Gems() { return Get<GameStats>().HardBalance().Get(); }
    // Money is set again before each purchase, so earlier ones can't leave too little for the
    // next. There must be an uncompleted upgrade left, as front() needs one. The assertion leaves
    // only this helper when it fails; the calling test goes on.
    void Upgrade(int times) {
        auto& upgrades = Get<MLevelUpgrades>();
        for (int i = 0; i < times; ++i) {
            Get<LevelStats>().Money.Set(1e60);
            ASSERT_TRUE(upgrades.Buy(*upgrades.LevelUpgradeSaveLoader().UncompletedUpgrades.front()));
        }
    }
    void Pay(const std::string& transaction) { // as the store tells it, whenever that is
        StoreProduct paid{.id = MPiggyBank::StandardProduct};
        // The transaction is what tells payments apart: the same one handed in twice has to bring
        // its gems once.
        paid.transactionId = transaction;
        Get<MIAPManager>().ProcessPurchase(paid);
    }
    void Order() { // somebody has yet to approve it, until the next start
        // The mode has to be set before Buy. The short run after Buy gives the store page time to
        // appear in the last scene, where it is looked up.
        park.game->process.services.Set("store", "defer");
        Get<Purchases>().Buy(MPiggyBank::StandardProduct, {.which = Progress().Which()});
        park.Run(0.1);
        park.game->process.scenes.All().back()->Root().FindBelow<LocalStorePage>()->_buyButton->Click();
        park.Run(0.1);
    }
    void StartAgain() {
        park.Start();
        park.Run(1);
    }
    // Five days in two steps: after 72 hours no bank is available, and after 48 more the next one
    // is there with nothing in it.
    void GoOnWithTheNext() {
        GoOn(std::chrono::hours(24 * 3));
        EXPECT_FALSE(Progress().IsAvailable().Get());
        GoOn(std::chrono::hours(48));
        EXPECT_TRUE(Progress().IsAvailable().Get());
        EXPECT_EQ(Progress().CurrentCollectedAmount.Get(), 0);
    }
    void GoOn(std::chrono::hours later) {
        park.game->process.clock.Shift(later);
        // The second of play lets the game act on the shifted clock.
        park.Run(1);
    }
};

TEST_F(PiggyBankTest, UpgradesFillItAsFarAsItGoes) {
    // 18 upgrades make 90 gems and the 19th makes 95, still too few to buy it; the 20th reaches
    // 100, where it can be bought.
    Upgrade(18);
    EXPECT_FALSE(Progress().CanPurchase.Get());
    // Takes away what was reported so far, so that front() below is the first report of the next
    // upgrade.
    TakeReports(Get<MAnalytics>());
    Upgrade(1);
    EXPECT_TRUE(TakeReports(Get<MAnalytics>()).front().starts_with("piggy_bank_progress")) << "before the upgrade";
    EXPECT_FALSE(Progress().CanPurchase.Get());
    Upgrade(1);
    EXPECT_TRUE(Progress().CanPurchase.Get());
    // 39 upgrades make 195 gems, one step short of full. The next makes 200, and five more leave
    // it there.
    Upgrade(19);
    EXPECT_FALSE(Progress().IsFull.Get());
    for (const int more : {1, 5}) {
        Upgrade(more);
        EXPECT_EQ(Progress().CurrentCollectedAmount.Get(), 200);
        EXPECT_TRUE(Progress().IsFull.Get());
    }
    EXPECT_EQ(TakeReports(Get<MAnalytics>(), {"piggy_bank_progress"}).back(), "piggy_bank_progress Standard 2 200");
    const int before = Gems();
    Pay("full");
    EXPECT_EQ(Gems(), before + 200);
}

TEST_F(PiggyBankTest, KilledAtAnyMomentOfAPurchaseThePlayerHasItsGemsOnce) {
    Upgrade(30);
    const int before = Gems();
    // The payment runs once in this park, and each entry is a profile folder that is read below on
    // its own.
    const auto kills = ProfilesOfKillsWithin(park.game->Profile(), folder.path, [&] { Pay("a"); });
    EXPECT_EQ(Gems(), before + 150);
    EXPECT_FALSE(Progress().IsAvailable().Get());
    ASSERT_FALSE(kills.empty());
    const auto saved = [](const std::filesystem::path& kill, const char* key) {
        const SaveStore store(kill, false);
        const auto* text = store.Find<std::string>(key);
        return text ? *text : "";
    };
    // The last profile gives the balance after payment that the others are compared with, which is
    // why it must also show the purchase itself, as checked after the loop.
    const std::string paid = saved(kills.back(), PrefKeys::HardValue);
    for (const auto& kill : kills) {
        const bool isBought = saved(kill, "piggy_bank_progress").find("true") != std::string::npos;
        // Both must change together in each profile: a bank marked as bought without its gems
        // would lose them, and gems beside an unmarked bank could be paid again.
        EXPECT_EQ(isBought, saved(kill, PrefKeys::HardValue) == paid);
    }
    EXPECT_NE(saved(kills.back(), "piggy_bank_progress").find("true"), std::string::npos);
    Pay("a"); // told once more
    park.Start();
    EXPECT_EQ(Gems(), before + 150);
    Upgrade(1); // nothing goes into one that is gone
    EXPECT_EQ(Progress().CurrentCollectedAmount.Get(), 150);
}

TEST_F(PiggyBankTest, PaymentsThatComeLateStillBringWhatWasInEach) {
    // 30 upgrades make 150 gems, and the two after the order add 10, so the late payment brings
    // 160. The next bank gets 25 times 5, which is 125, and a restart without an order for it must
    // leave it alone.
    Upgrade(30);
    Order();
    Upgrade(2); // it is still there
    GoOnWithTheNext();
    Upgrade(25);
    const int before = Gems();
    StartAgain();
    EXPECT_EQ(Gems(), before + 160);
    EXPECT_TRUE(Progress().IsAvailable().Get()) << "nobody has paid for that one";
    Order();
    StartAgain();
    EXPECT_EQ(Gems(), before + 160 + 125);
    EXPECT_FALSE(Progress().IsAvailable().Get());
}

TEST_F(PiggyBankTest, OneThatWasOrderedIsPaidInAnotherParkFromTheCloudWhoseOwnStays) {
    Upgrade(30);
    Order();
    Upgrade(2);
    const int before = Gems();
    CloudRecord copy{{"piggy_bank_progress", R"({"CollectedCurrencyAmount":{"value":15}})"}};
    // KeepIn is given the copy before its entries are written over the park's own preferences. The
    // 15 gems from the copy then replace the progress of 160, yet the order still has to bring 160
    // after the start, and the 15 have to stay.
    Get<OrderPromises>().KeepIn(copy);
    for (const auto& [key, value] : copy) Get<PrefsManager>().SetString(key, value);
    StartAgain();
    EXPECT_EQ(Gems(), before + 160);
    EXPECT_TRUE(Progress().IsAvailable().Get());
    EXPECT_EQ(Progress().CurrentCollectedAmount.Get(), 15);
}

TEST_F(PiggyBankTest, AnOrderOfAnOlderGameBringsWhatWasInItAndLeavesTheNext) {
    auto& prefs = Get<PrefsManager>();
    const auto pay = [this](int gems) {
        // Puts 10 gems into the bank at hand, so a payment that took those instead of the ordered
        // amount would show.
        Upgrade(2);
        const int before = Gems();
        Pay(std::to_string(gems));
        EXPECT_EQ(Gems(), before + gems);
        EXPECT_TRUE(Progress().IsAvailable().Get()) << "nobody has paid for that one";
    };
    // Here the amount stands alone; the second round below sets the flag for an order as well.
    prefs.SetInt("piggy_bank_ordered_amount", 110);
    pay(110);
    // With the two upgrades from pay this makes 30, so the bank at hand holds 150, the same as the
    // amount that is then recorded as ordered.
    Upgrade(28);
    prefs.SetInt("piggy_bank_ordered_amount", 150);
    prefs.SetInt("piggy_bank_is_ordered", 1);
    GoOnWithTheNext();
    pay(150);
}

TEST_F(PiggyBankTest, OrdersThatAnOlderGameNumberedBringWhatWasInEach) {
    Upgrade(30);
    auto& prefs = Get<PrefsManager>();
    prefs.SetString("piggy_bank_progress", R"({"CollectedCurrencyAmount":{"value":150}})");
    prefs.SetString("piggy_bank_ended", R"({"0":110})");
    // Each order names its bank by number: "first" belongs to number 0, which ended with 110, and
    // "second" to number 1, whose 150 are still in the progress record. They are paid in reverse
    // below, so the transaction has to decide the amount and not the order of arrival.
    prefs.SetString("Purchases_Ordered", R"({"first":{"GemTimes":1,"Which":"0"},"second":{"GemTimes":1,"Which":"1"}})");
    StartAgain();
    GoOnWithTheNext();
    Upgrade(1);
    const int before = Gems();
    Pay("second");
    EXPECT_EQ(Gems(), before + 150);
    Pay("first");
    EXPECT_EQ(Gems(), before + 150 + 110);
    EXPECT_TRUE(Progress().IsAvailable().Get()) << "nobody has paid for that one";
}

TEST_F(PiggyBankTest, ALookInLeadsBackToTheUpgrades) {
    Upgrade(20);
    auto& queue = Get<QueuedEventsController>();
    queue.AbandonAllEvents(); // much is new in such a park
    auto& ui = Get<MUI>();
    const auto& upgrades = ui.GetWindow<LevelUpgradeScreen>();
    const auto& piggy = ui.GetWindow<PiggyBankScreen>();
    ui.ShowWindowByFade<LevelUpgradeScreen>();
    park.Run(1);
    ASSERT_TRUE(upgrades.IsOpened.Get());
    const auto& mini = *upgrades.Owner().FindBelow<MiniPiggyBankView>();
    const Vec2 upgradesButton = ui.GetWindow<GameScreen>().Button("Upgrades").Owner().Find<Rect>()->MiddleOnScreen();
    for (const auto& button : {mini._clickableBack, mini._openButton})
        EXPECT_FALSE(button->Owner().Find<Rect>()->Contains(upgradesButton)) << "a second tap there isn't meant for it";
    mini._openButton->Click();
    park.Run(1);
    EXPECT_TRUE(piggy.IsOpened.Get());
    EXPECT_FALSE(upgrades.IsOpened.Get());
    queue.AbandonAllEvents();
    // The payment has to close the piggy bank's screen by itself and bring the upgrades back,
    // without a tap.
    Pay("a");
    park.Run(1);
    EXPECT_FALSE(piggy.IsOpened.Get());
    EXPECT_TRUE(upgrades.IsOpened.Get());
}

TEST_F(PiggyBankTest, FullItTakesThePlaceOfTheUpgradesWhichComeBackAfterIt) {
    Upgrade(39);
    Get<QueuedEventsController>().AbandonAllEvents(); // much is new in such a park
    auto& ui = Get<MUI>();
    const auto& upgrades = ui.GetWindow<LevelUpgradeScreen>();
    auto& piggy = ui.GetWindow<PiggyBankScreen>();
    ui.ShowWindowByFade<LevelUpgradeScreen>();
    park.Run(1);
    // The bank holds 195, so the first of these fills it while the upgrades window is open, and
    // the second finds it full already.
    Upgrade(2);
    park.Run(1);
    ASSERT_TRUE(Progress().IsFull.Get());
    EXPECT_TRUE(piggy.IsOpened.Get());
    EXPECT_FALSE(upgrades.IsOpened.Get());
    Get<QueuedEventsController>().AbandonAllEvents();
    piggy.CloseByButton();
    park.Run(1);
    EXPECT_FALSE(piggy.IsOpened.Get());
    EXPECT_TRUE(upgrades.IsOpened.Get());
}

TEST_F(PiggyBankTest, OneThatWasFullAtTheStartIsOfferedOnceGemsBounceOffIt) {
    Upgrade(40);
    StartAgain();
    Get<QueuedEventsController>().AbandonAllEvents(); // much is new in such a park
    auto& ui = Get<MUI>();
    auto& upgrades = ui.GetWindow<LevelUpgradeScreen>();
    const auto& piggy = ui.GetWindow<PiggyBankScreen>();
    ui.ShowWindowByFade<LevelUpgradeScreen>();
    park.Run(1);
    Get<LevelStats>().Money.Set(1e60);
    // Bought through the button on the screen, unlike in Upgrade, which goes straight to the
    // model. A tenth of a second later is too early for the offer, and two seconds more are
    // enough.
    upgrades.Records().front()->BuyButton().Button().Click();
    park.Run(0.1);
    EXPECT_FALSE(piggy.IsOpened.Get()) << "they are still on their way";
    park.Run(2);
    EXPECT_TRUE(piggy.IsOpened.Get());
}

} // namespace
