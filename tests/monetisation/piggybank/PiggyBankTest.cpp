#include <gtest/gtest.h>

#include "analytics/MAnalytics.h"
#include "app/benchmarks/GrownPark.h"
#include "app/game/Game.h"
#include "core/stats/GameStats.h"
#include "core/stats/LevelStats.h"
#include "economy/upgrades/LevelUpgradeScreen.h"
#include "economy/upgrades/MLevelUpgrades.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Rect.h"
#include "monetisation/piggybank/MPiggyBank.h"
#include "monetisation/piggybank/view/MiniPiggyBankView.h"
#include "monetisation/piggybank/view/PiggyBankScreen.h"
#include "monetisation/purchases/MIAPManager.h"
#include "monetisation/purchases/Purchases.h"
#include "park/levels/Level.h"
#include "park/screen/GameScreen.h"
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
        return park.CurrentLevel().In().container.Get<T>();
    }
    const PiggyBankProgress& Progress() { return Get<MPiggyBank>().Progress(); }
    int Gems() { return Get<GameStats>().HardBalance().Get(); }
    void Upgrade(int times) {
        auto& upgrades = Get<MLevelUpgrades>();
        for (int i = 0; i < times; ++i) {
            Get<LevelStats>().Money.Set(1e60);
            ASSERT_TRUE(upgrades.Buy(*upgrades.LevelUpgradeSaveLoader().UncompletedUpgrades.front()));
        }
    }
    void Pay(const std::string& transaction) { // as the store tells it, whenever that is
        StoreProduct paid{.id = MPiggyBank::StandardProduct};
        paid.transactionId = transaction;
        Get<MIAPManager>().ProcessPurchase(paid);
    }
    void Order(const std::string& transaction) { // somebody has yet to approve it
        const std::string product = MPiggyBank::StandardProduct;
        Get<Purchases>().Buy(product, {.which = Progress().Which()});
        Get<MIAPManager>().OnDeferredPurchase({.id = product, .transactionId = transaction});
    }
    void GoOnWithTheNext() {
        GoOn(std::chrono::hours(24 * 3));
        EXPECT_FALSE(Progress().IsAvailable().Get());
        GoOn(std::chrono::hours(48));
        EXPECT_TRUE(Progress().IsAvailable().Get());
        EXPECT_EQ(Progress().CurrentCollectedAmount.Get(), 0);
    }
    void GoOn(std::chrono::hours later) {
        park.game->process.clock.Shift(later);
        park.Run(1);
    }
};

TEST_F(PiggyBankTest, UpgradesFillItAsFarAsItGoes) {
    Upgrade(19);
    EXPECT_FALSE(Progress().CanPurchase.Get());
    Upgrade(1);
    EXPECT_TRUE(Progress().CanPurchase.Get());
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
    const auto kills = ProfilesOfKillsWithin(park.game->Profile(), folder.path, [&] { Pay("a"); });
    EXPECT_EQ(Gems(), before + 150);
    EXPECT_FALSE(Progress().IsAvailable().Get());
    ASSERT_FALSE(kills.empty());
    const auto saved = [](const std::filesystem::path& kill, const char* key) {
        const SaveStore store(kill, false);
        const auto* text = store.Find<std::string>(key);
        return text ? *text : "";
    };
    const std::string paid = saved(kills.back(), PrefKeys::HardValue);
    for (const auto& kill : kills) {
        const bool isBought = saved(kill, "piggy_bank_progress").find("true") != std::string::npos;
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
    Upgrade(30);
    Order("first");
    Upgrade(2); // it is still there
    GoOnWithTheNext();
    Upgrade(25);
    Order("second");
    park.Start();
    const int before = Gems();
    Pay("second");
    EXPECT_EQ(Gems(), before + 125);
    EXPECT_FALSE(Progress().IsAvailable().Get());
    Pay("first");
    EXPECT_EQ(Gems(), before + 125 + 160);
}

TEST_F(PiggyBankTest, AnOrderOfAnOlderGameBringsWhatWasInItAndLeavesTheNext) {
    auto& prefs = Get<PrefsManager>();
    const auto pay = [this](int gems) {
        Upgrade(2);
        const int before = Gems();
        Pay(std::to_string(gems));
        EXPECT_EQ(Gems(), before + gems);
        EXPECT_TRUE(Progress().IsAvailable().Get()) << "nobody has paid for that one";
    };
    prefs.SetInt("piggy_bank_ordered_amount", 110);
    pay(110);
    Upgrade(28);
    prefs.SetInt("piggy_bank_ordered_amount", 150);
    prefs.SetInt("piggy_bank_is_ordered", 1);
    GoOnWithTheNext();
    pay(150);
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

} // namespace
