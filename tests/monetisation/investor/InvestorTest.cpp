/*
 * Follows the investor from the upgrade that brings him to the money or gems he leaves. The
 * fixture tunes the income so that a minute of it is a known sum and stops one bar level short;
 * Come adds that level, Tap opens his window, and Watch plays the ad without closing it. That
 * split lets tests look at the balance and the save while the ad is still up. Other tests cover
 * his timetable, payment by ticket, the doubled fifth visit, boosts and gems.
 */
#include <gtest/gtest.h>

#include "economy/buffs/GlobalBuffStats.h"
#include "economy/income/IncomeBoosts.h"
#include "economy/income/MIncome.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Rect.h"
#include "monetisation/ads/MAds.h"
#include "monetisation/ads/UIRewardedButton.h"
#include "monetisation/investor/InvestorIconInfo.h"
#include "monetisation/investor/InvestorPopup.h"
#include "monetisation/investor/SInvestor.h"
#include "monetisation/investor/UIInvestorView.h"
#include "monetisation/purchases/MNonConsumables.h"
#include "park/levels/Level.h"
#include "park/saving/LevelRecords.h"
#include "support/EachWrite.h"
#include "support/TestPark.h"
#include "ui/base/MUI.h"
#include "ui/queue/QueuedEventsController.h"
#include "view/tapping/MouseClickableObject.h"

namespace {

struct Investor : testing::Test, TestPark {
    InvestorPopup& popup = scene->container.Get<MUI>().GetWindow<InvestorPopup>();

    Investor() {
        Build({.type = StationType::Slide});
        Build({.type = StationType::Bar, .level = 9});
        // Stays inactive until the stations, the income and the ads are set up, so that he can't
        // come on half-made numbers.
        Object& place = level->Owner().AddChild("InvestorPoint", false);
        place.Add<InvestorLevelInfo>()._investorPoint = place;
        Open();
        SetRemote("investor_start_game_level", "1");
        Reactive<int>& bar = stats.Station(StationType::Bar).UpgradedLevelNumber;
        static constexpr double Earns = 2000.1; // a second once he comes; not a bit less when rounded
        // The income is measured at level 10, the level at which he comes, and then taken back to
        // 9.
        bar.Set(10);
        // Brings the slide's share close to nothing, so that the bar alone makes the income.
        stats.Station(StationType::Slide).ProfitMultiplier.Set(1e-9f);
        // Divides the wanted income by the measured one. A minute then gives 2000.1 * 60 =
        // 120,006, which is within 10 of 120,000 and reads as 120K.
        stats.Station(StationType::Bar)
            .ProfitMultiplier.Set(static_cast<float>(Earns / scene->container.Get<MIncome>().GetIncomePerSecond()));
        bar.Set(9);
        Get<MAds>().Initialize();
        place.SetActive(true);
        Pass(0.1);
    }
    InvestorInfo& Him() { return *Infos<InvestorInfo>().front(); }
    // He has two looks, the second one for the visit that pays double, and either means that he is
    // there.
    bool IsThere() { return Him()._visual->IsActive() || Him().UltimateVisual->IsActive(); }
    void Tap() {
        const auto& queue = scene->container.Get<QueuedEventsController>();
        Until([&queue] { return !queue.HasCurrentEvent(); }); // else he can't be tapped
        Him()._clickableObject->EventPointerUp.Raise();
        Pass(1);
        ASSERT_TRUE(popup.IsOpened.Get());
    }
    int Viewed() { return Prefs().GetInt("investor_viewed_count"); }
    double Offered() { return scene->container.Get<SInvestor>().Offered().money; }
    void Come() {
        stats.Station(StationType::Bar).UpgradedLevelNumber.Set(10);
        Pass(0.1);
    }
    std::string Promised() { return popup._view->_rewardText->Text(); }
    // After 5.1 s the ad is over but still on the screen; the reward must already be given by
    // then.
    void Watch() {
        ASSERT_TRUE(Get<MAds>().IsRewardedAdReady());
        popup._rewardedButton->Button().Click();
        Pass(5.1);
    }
    void CloseAd() { scene->Root().FindNamed("LocalAd")->FindNamed("Close")->Find<Button>()->Click(); }
};

TEST_F(Investor, ComesWithTheStationStaysAMinuteAndReturns) {
    Pass(5);
    EXPECT_FALSE(IsThere());
    Come();
    EXPECT_TRUE(IsThere()) << "at once: the player has earned it";
    Pass(59);
    EXPECT_TRUE(IsThere());
    Pass(2);
    EXPECT_FALSE(IsThere());
    // About 239 s after he came he is still away, at 242 s he is back: a stay of 60 s and an
    // absence of 180 s.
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
    // Sending him away doesn't count as a visit that was paid.
    EXPECT_EQ(Viewed(), 0);

    Get<MNonConsumables>().GetUnit<UltimateOfferNonConsumable>().Activate();
    Pass(182);
    EXPECT_TRUE(IsThere());
    // The absence that was running kept its 180 s, the next one is shorter. He leaves after 60 s
    // and is back within the 91 that follow, where 180 would keep him away.
    Pass(60 + 91);
    EXPECT_TRUE(IsThere()) << "friends see him more often";
}

TEST_F(Investor, GivesAMinutesIncomeOnceAlsoToWhoIsGoneBeforeTheAdCloses) {
    Come();
    Tap();
    EXPECT_NEAR(Offered(), 120'000, 10);
    EXPECT_EQ(Promised(), "120K");
    const double before = stats.Money.Get();
    const std::string key = FastChangingLevelStatsJson::Key(AdditionalLevelKeyType::Main),
                      money = Prefs().GetString(key);
    // Must exist before the ad starts, so that it sees the writes made during it.
    const EachWrite writes(profile);
    Watch();
    const double given = stats.Money.Get() - before;
    EXPECT_GT(given, 119'000);
    EXPECT_EQ(Viewed(), 1) << "the ad is still there";
    // Look has to have met at least one write, or the comparison inside would prove nothing. In
    // each one, the count and the saved money must have changed together.
    EXPECT_GT(writes.Look([&](const PrefsManager& saved) {
        EXPECT_EQ(saved.GetInt("investor_viewed_count") == 1, saved.GetString(key) != money) << "both or none";
    }),
              0);
    CloseAd();
    Pass(4);
    EXPECT_FALSE(popup.IsOpened.Get()) << "it shows the step, and goes";
    EXPECT_FALSE(IsThere());
    // Closing the ad must not count the visit a second time.
    EXPECT_EQ(Viewed(), 1);
}

TEST_F(Investor, HisBubbleIsWholeAlsoIfHeComesWhileTheMainScreenIsClosed) {
    MUI& ui = scene->container.Get<MUI>();
    ui.ShowMainScreen();
    const auto isThere = [this] { return IsThere(); };
    Come(); // the first time an arrow points at him
    // Two full visits leave the bubble shrunk, which is the state that the third one has to
    // recover from.
    for (int visit = 0; visit < 2; ++visit) {
        Until(isThere, 300);
        Tap();
        popup.CloseByFade();
        Pass(1); // the bubble shrinks as he goes
    }
    ui.CloseMainScreen();
    // Waits out his absence with the main screen closed, so he arrives while the bubble can't be
    // seen.
    Until(isThere, 300);
    ui.ShowMainScreen();
    Pass(0.1);
    const Object& bubble = Infos<InvestorIconInfo>().front()->Icon->Owner();
    EXPECT_TRUE(bubble.IsActive());
    // A scale left over from shrinking would show here, although the bubble is active.
    EXPECT_EQ(bubble.LocalScale(), Vec3(1));
}

TEST_F(Investor, GivesWhatATicketPaidAlsoOnceHisWindowHasClosed) {
    Get<GameStats>().AddTickets(1, false);
    Come();
    Tap();
    popup.CloseByFade();
    // The window is already fading, so this click must not take the ticket, which the balance of 1
    // confirms after he has returned.
    popup._rewardedButton->Button().Click(); // too late
    Pass(185);
    EXPECT_EQ(Get<GameStats>().TicketsBalance().Get(), 1);
    Tap();
    const double before = stats.Money.Get();
    popup._rewardedButton->Button().Click();
    // Here the order is reversed: the ticket is spent first, so closing must not swallow the
    // money.
    popup.CloseByFade(); // by another finger
    Pass(3);
    EXPECT_FALSE(popup.IsOpened.Get());
    EXPECT_EQ(Get<GameStats>().TicketsBalance().Get(), 0);
    EXPECT_GT(stats.Money.Get() - before, 119'000);
    EXPECT_EQ(Viewed(), 1);
}

TEST_F(Investor, EachFifthTimeHeGivesTwiceAsMuch) {
    // Four paid visits are behind him, so this is the fifth: 2 * 120,006 = 240,012, shown as two
    // parts of 120K.
    Prefs().SetInt("investor_viewed_count", 4);
    Come();
    EXPECT_TRUE(Him().UltimateVisual->IsActive());
    EXPECT_NEAR(Offered(), 240'000, 20);
    Tap();
    EXPECT_EQ(Promised(), "120K + 120K");
    Watch();
    CloseAd();
    Pass(1);
    // The count starts again at 0 instead of going to 5.
    EXPECT_EQ(Viewed(), 0);
    EXPECT_FALSE(popup.IsOpened.Get());
}

TEST_F(Investor, SaysWhatBoostsAddedAndBringsGemsByChance) {
    // Twice the income makes 240K a minute; the window shows the plain 120K beside it.
    Get<IncomeBoosts>().ShopBoost.Set(2);
    Come();
    Tap();
    EXPECT_TRUE(popup._incomeMultiplierBadge->IsActive());
    EXPECT_EQ(popup._incomeMultiplierLabel->Text(), "x2.0 activated");
    EXPECT_EQ(popup._unboosted->Text() + " " + Promised(), "120K 240K");
    popup.CloseByFade();

    Get<GlobalBuffStats>().InvestorGemChance.Set(20);
    // A chance of 20 means a draw below 0.2, so 0.19 brings gems. It is scripted before the wait
    // because the draw is made on his arrival.
    process->random.Script("InvestorGems", {0.19, 0.99});
    Pass(185);
    EXPECT_GT(scene->container.Get<SInvestor>().Offered().gems, 0) << "decided as he comes: his bubble says it";
    Tap();
    EXPECT_EQ(popup._rewardedButton->_placement, "investor_gems");
    const int gems = Get<GameStats>().HardBalance().Get();
    Watch();
    // Compares the gems received with the number on the view, so the promise and the payment can't
    // drift apart.
    EXPECT_EQ(std::to_string(Get<GameStats>().HardBalance().Get() - gems), popup._view->_rewardText->Text());
}

} // namespace
