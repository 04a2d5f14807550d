/*
 * Plays the investor's whole round in a small park: he comes when the bar reaches level 10, is
 * tapped, offers a minute's income for an ad and leaves. The constructor prepares the park, the
 * remote value and the ads before it switches his place on. Tests then go through Come, Tap, Watch
 * and CloseAd in this order, and a saved count of viewed offers decides when he gives double.
 * Expected sums are worked out from the income read in the test.
 */
#include <gtest/gtest.h>

#include "economy/buffs/GlobalBuffStats.h"
#include "economy/income/IncomeBoosts.h"
#include "economy/income/MIncome.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "monetisation/ads/MAds.h"
#include "monetisation/ads/UIRewardedButton.h"
#include "monetisation/investor/InvestorPopup.h"
#include "monetisation/investor/SInvestor.h"
#include "monetisation/investor/UIInvestorView.h"
#include "monetisation/purchases/MNonConsumables.h"
#include "park/levels/Level.h"
#include "park/saving/LevelRecords.h"
#include "platform/remote/LocalRemoteConfig.h"
#include "support/EachWrite.h"
#include "support/TestPark.h"
#include "ui/base/MUI.h"
#include "ui/queue/QueuedEventsController.h"
#include "view/tapping/MouseClickableObject.h"

namespace {

struct Investor : testing::Test, TestPark {
    // The park is a base and so is built before this member, which needs its scene.
    InvestorPopup& popup = scene->container.Get<MUI>().GetWindow<InvestorPopup>();

    Investor() {
        Build({.type = StationType::Slide});
        Build({.type = StationType::Bar, .level = 9});
        // Added switched off, so that nothing at this place starts before the remote value is
        // bound and the ads are ready. SetActive below brings it to life.
        Object& place = level->Owner().AddChild("InvestorPoint", false);
        place.Add<InvestorLevelInfo>()._investorPoint = place;
        Open();
        LocalRemoteConfig(profile, process->services).SetOnServer("investor_start_game_level", "1");
        // The value goes to the server, is fetched by a task that needs a moment, and is bound
        // after that. Bound earlier, the park would keep the default.
        process->scenes.tasks.Start("remote", {}, FetchRemoteValues(Get<IRemoteConfigService>()));
        Pass(0.1);
        Get<MRemoteConfig>().BindDefault();
        Get<MAds>().Initialize();
        place.SetActive(true);
        Pass(0.1);
        // The factor is what lifts the present income to 2000 a second: at 4 a second it would be
        // 500.
        stats.Station(StationType::Slide)
            .ProfitMultiplier.Set(static_cast<float>(2000 / scene->container.Get<MIncome>().GetIncomePerSecond()));
    }
    InvestorInfo& Him() { return *Infos<InvestorInfo>().front(); }
    // He has two looks, one for the usual visit and one for the double one, and either means he is
    // there.
    bool IsThere() { return Him()._visual->IsActive() || Him().UltimateVisual->IsActive(); }
    void Tap() {
        const auto& queue = scene->container.Get<QueuedEventsController>();
        Until([&queue] { return !queue.HasCurrentEvent(); }); // else he can't be tapped
        Him()._clickableObject->EventPointerUp.Raise();
        Pass(1);
        // A failed ASSERT leaves just this helper, and the test that called it goes on.
        ASSERT_TRUE(popup.IsOpened.Get());
    }
    int Viewed() { return Prefs().GetInt("investor_viewed_count"); }
    double Offered() { return scene->container.Get<SInvestor>().MoneyOffered(); }
    void Come() {
        // The bar was built at level 9, so this is the single step that was missing.
        stats.Station(StationType::Bar).UpgradedLevelNumber.Set(10);
        Pass(0.1);
    }
    void Watch() {
        ASSERT_TRUE(Get<MAds>().IsRewardedAdReady());
        popup._rewardedButton->Button().Click();
        // Long enough for the ad to be over and the reward given, while the ad itself still covers
        // the screen until CloseAd.
        Pass(5.1);
    }
    void CloseAd() { scene->Root().FindNamed("LocalAd")->FindNamed("Close")->Find<Button>()->Click(); }
};

TEST_F(Investor, ComesWithTheStationStaysAMinuteAndReturns) {
    Pass(5);
    EXPECT_FALSE(IsThere());
    Come();
    EXPECT_TRUE(IsThere()) << "at once: the player has earned it";
    // Counted from his coming, he is there at 59 s and gone at 61 s. He is still away at 239 s and
    // back at 242 s, which makes a stay of 60 s and a pause of 180 s.
    Pass(59);
    EXPECT_TRUE(IsThere());
    Pass(2);
    EXPECT_FALSE(IsThere());
    Pass(178);
    EXPECT_FALSE(IsThere());
    Pass(3);
    EXPECT_TRUE(IsThere());

    Tap();
    Pass(300);
    EXPECT_TRUE(IsThere()) << "he waits for an answer";
    popup.CloseByFade();
    Pass(1);
    EXPECT_FALSE(IsThere());
    EXPECT_EQ(Viewed(), 0);

    Get<MNonConsumables>().GetUnit<UltimateOfferNonConsumable>().Activate();
    // Covers a full pause of 180 s, as it may have begun under the old rule. The next pause is the
    // one that shows the change.
    Pass(182);
    EXPECT_TRUE(IsThere());
    // After a stay of 60 s, 91 s are left for the pause. The old pause of 180 s would still be
    // running.
    Pass(60 + 91);
    EXPECT_TRUE(IsThere()) << "friends see him more often";
}

TEST_F(Investor, GivesAMinutesIncomeOnceAlsoToWhoIsGoneBeforeTheAdCloses) {
    Come();
    Tap();
    const double income = scene->container.Get<MIncome>().GetIncomePerSecond();
    EXPECT_NEAR(Offered(), income * 60, 1);
    const double before = stats.Money.Get();
    const std::string key = FastChangingLevelStatsJson::Key(AdditionalLevelKeyType::Main),
                      money = Prefs().GetString(key);
    // Set up before the ad, so that it sees the writes made while the reward is given.
    const EachWrite writes(profile);
    Watch();
    const double given = stats.Money.Get() - before;
    // Just a lower bound, because the park goes on earning by itself while the test runs.
    EXPECT_GT(given, income * 59);
    EXPECT_EQ(Viewed(), 1) << "the ad is still there";
    EXPECT_GT(writes.Look([&](const PrefsManager& saved) {
        // In each saved state the count has gone up exactly if the money has changed. A game that
        // ended between two writes would otherwise keep one without the other.
        EXPECT_EQ(saved.GetInt("investor_viewed_count") == 1, saved.GetString(key) != money) << "both or none";
    }),
              0);
    CloseAd();
    Pass(4);
    EXPECT_FALSE(popup.IsOpened.Get()) << "it shows the step, and goes";
    EXPECT_FALSE(IsThere());
    EXPECT_EQ(Viewed(), 1);
}

TEST_F(Investor, EachFifthTimeHeGivesTwiceAsMuch) {
    // Four viewed offers make the coming one the fifth. The count is set before he comes, since
    // his look is chosen then.
    Prefs().SetInt("investor_viewed_count", 4);
    Come();
    EXPECT_TRUE(Him().UltimateVisual->IsActive());
    const double income = scene->container.Get<MIncome>().GetIncomePerSecond();
    EXPECT_NEAR(Offered(), income * 120, 1);
    Tap();
    const std::string text = popup._view->_rewardText->Text();
    const auto plus = text.find(" + ");
    ASSERT_NE(plus, text.npos) << text;
    // The sum is shown as two equal halves, and 3 is the length of " + ".
    EXPECT_EQ(text.substr(0, plus), text.substr(plus + 3));
    Watch();
    CloseAd();
    Pass(1);
    // The fifth offer sets the count back to zero instead of raising it to 5, so the round begins
    // anew.
    EXPECT_EQ(Viewed(), 0);
    EXPECT_FALSE(popup.IsOpened.Get());
}

TEST_F(Investor, SaysWhatBoostsAddedAndBringsGemsByChance) {
    Come();
    Get<IncomeBoosts>().ShopBoost.Set(2);
    Tap();
    EXPECT_TRUE(popup._incomeMultiplierBadge->IsActive());
    EXPECT_EQ(popup._incomeMultiplierLabel->Text(), "x2.0 activated");
    popup.CloseByFade();
    Pass(185);

    Get<GlobalBuffStats>().InvestorGemChance.Set(20);
    // The chance is 20 percent and the scripted roll 0.19, just below 0.20, so this visit brings
    // gems.
    process->random.Script("InvestorGems", {0.19});
    Tap();
    EXPECT_EQ(popup._rewardedButton->_placement, "investor_gems");
    const int gems = Get<GameStats>().HardBalance().Get();
    Watch();
    EXPECT_EQ(std::to_string(Get<GameStats>().HardBalance().Get() - gems), popup._view->_rewardText->Text());
}

} // namespace
