/*
 * Checks what a player is offered for the time away, and that the sum is paid once whether he
 * closes the popup, leaves again or the game is killed. The fixture tunes the park to a round
 * income, and Leave() plays an absence by pausing, moving the clock and resuming. The tests then
 * compare the popup, the money in the stats, the saved record and the time the AFK timer still
 * holds, since an offer that was taken has to vanish from that timer too.
 */
#include "park/offline/OfflineEarningController.h"

#include <gtest/gtest.h>

#include "core/stats/ShownMoney.h"
#include "economy/boost/IncomeBoostOffer.h"
#include "economy/boosters/MBoosters.h"
#include "economy/buffs/GlobalBuffStats.h"
#include "economy/income/MIncome.h"
#include "economy/speed/MSpeed.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/world/Application.h"
#include "monetisation/ads/MAds.h"
#include "monetisation/ads/UIRewardedButton.h"
#include "monetisation/gemoffers/ShopGemOffer.h"
#include "monetisation/gemoffers/ShopOfferController.h"
#include "monetisation/purchases/MNonConsumables.h"
#include "park/offline/OfflineIncomePopup.h"
#include "park/saving/LevelRecords.h"
#include "rewards/RewardAnimator.h"
#include "saves/Records.h"
#include "saves/time/MAfkTimer.h"
#include "support/TestPark.h"
#include "ui/base/MUI.h"
#include "ui/queue/QueuedEventsController.h"

using namespace std::chrono_literals;

namespace {

struct OfflineEarningTest : testing::Test, TestPark {
    OfflineIncomePopup* popup = nullptr;

    OfflineEarningTest() {
        Build({.type = StationType::Slide});
        Open();
        Pass(1.2); // the park has greeted
        auto& income = scene->container.Get<MIncome>();
        // Brings the income to 100 a second, given that it grows in proportion to this multiplier
        // and the multiplier was 1. The expected sums rest on it: 301 s give 1,234.1 and 7,200 s
        // give 29,520, which is 4.1 for a second away.
        stats.Station(StationType::Slide).ProfitMultiplier.Set(static_cast<float>(100 / income.GetIncomePerSecond()));
        popup = &scene->container.Get<MUI>().GetWindow<OfflineIncomePopup>();
        Get<MAds>().Initialize();
        stats.Money.Set(0);
    }
    // The money offered; 0: nothing.
    double Leave(std::chrono::seconds time, double back = 0.7) {
        process->application.Paused.Raise(true);
        process->clock.Shift(time);
        process->application.Paused.Raise(false);
        Pass(back);
        return popup->IsOpened.Get() ? Rule<OfflineEarningController>().PopupData().Money : 0;
    }
    // Reads the record in the preferences instead of the live stats, so it tells what would
    // survive the end of the game.
    double Saved() {
        FastChangingLevelStatsJson record;
        LoadRecord(Prefs(), FastChangingLevelStatsJson::Key(AdditionalLevelKeyType::Main), record);
        return record.Money;
    }
};

} // namespace

TEST_F(OfflineEarningTest, PaysForTheTimeAwayUpToTwoHours) {
    // An absence has to be longer than 300 s to be paid: 300 gives nothing, 301 is paid in full
    // from its first second.
    EXPECT_EQ(Leave(300s), 0);
    EXPECT_NEAR(Leave(301s), 1'234.1, 0.05);
    popup->Close();
    EXPECT_NEAR(Leave(10h), 29'520, 1);
    EXPECT_EQ(popup->_moneyText->Text(), "$29.5K");
    EXPECT_EQ(popup->_timeText->Text(), "2h/2h");
    popup->Close();
    // The buff doubles the limit to four hours but not the rate, so one hour pays 3,600 * 4.1 =
    // 14,760 and fills 1/4 of the bar.
    Get<GlobalBuffStats>().OfflineIncomeDurationBuff.Set(2);
    EXPECT_NEAR(Leave(1h), 29'520 / 2, 1);
    EXPECT_EQ(popup->_progressBar->_fill, 0.25f);
}

TEST_F(OfflineEarningTest, IsWorthWhatTheParkEarnsAsThePlayerIsBack) {
    scene->container.Get<MIncome>().SetAdBoost(true);
    scene->container.Get<MSpeed>().BoosterBoost.Set(2);
    EXPECT_NEAR(Leave(2h), 4 * 29'520, 4);
}

TEST_F(OfflineEarningTest, WhatEndedMeanwhileDoesNotCount) {
    Rule<IncomeBoostOffer>().IncrementOfferTime(360);
    auto& services = scene->container;
    services.Get<ShopOfferController>().AddReward(services.Get<GemOffersConfig>()._allOffers.front());
    Get<MBoosters>().GetBooster(BoosterType::TimeAccelerator).Activate();
    // Makes sure the boosts really run when the player leaves. The sum afterwards is that of the
    // plain park, so it must be worked out from the income at the return.
    ASSERT_GT(services.Get<MIncome>().GetIncomePerSecond(), 500);
    EXPECT_NEAR(Leave(2h), 29'520, 1);
}

TEST_F(OfflineEarningTest, WhatAnAdBringsAsThePlayerIsBackIsNotForTheTimeAway) {
    // With time standing still and no wait after the return, the offer has not come up yet when
    // the boost arrives. The sum must already be fixed by then, or it would grow with the boost.
    process->clock.TimeScale = 0;
    Leave(2h, 0);
    Rule<IncomeBoostOffer>().GetOffer();
    process->clock.TimeScale = 1;
    Pass(0.7);
    EXPECT_NEAR(Rule<OfflineEarningController>().PopupData().Money, 29'520, 1);
}

TEST_F(OfflineEarningTest, TheFirstParkMustHaveItsSlide) {
    stats.Station(StationType::Slide).UpgradedLevelNumber.Set(0);
    EXPECT_EQ(Leave(10h), 0);
}

TEST_F(OfflineEarningTest, IsCollectedOnceByWhoCloses) {
    Get<MNonConsumables>().GetUnit<UltimateOfferNonConsumable>().Activate(); // twice as much would cost nothing
    Leave(10h);
    // Three ways out are clicked in a row, and the first one has to settle the matter. A second
    // payment would show as a multiple of 29,520.
    popup->_closeButton->Click();
    popup->_backButton->Click();
    popup->_getExtraButton->Button().Click();
    Pass(4);
    EXPECT_NEAR(stats.Money.Get(), 29'520, 10);
}

TEST_F(OfflineEarningTest, IsNotLostByLeavingBeforeItIsTaken) {
    auto& away = Get<MAfkTimer>();
    Leave(10h);
    process->application.Paused.Raise(true);
    // The timer keeps the full ten hours, 36,000 s; the limit of two hours applies to the money.
    // Once the offer is closed the stored time falls back to almost nothing.
    EXPECT_NEAR(away.GetLevelOfflineTime("Test"), 36'000, 2);
    process->application.Paused.Raise(false);
    popup->_closeButton->Click();
    Pass(2);
    EXPECT_LE(away.GetLevelOfflineTime("Test"), 2);
}

TEST_F(OfflineEarningTest, TimePlayedBesideAnOpenOfferIsNoTimeAway) {
    Leave(10h);
    // The clock moves without a pause here, so this hour counts as played. If it were added, the
    // timer would hold 39,600 s.
    process->clock.Shift(1h);
    process->application.Paused.Raise(true);
    EXPECT_NEAR(Get<MAfkTimer>().GetLevelOfflineTime("Test"), 36'000, 2);
}

TEST_F(OfflineEarningTest, IsNotLostByLeavingBeforeItIsShown) {
    EXPECT_EQ(Leave(1h, 0.1), 0);
    // An absence of 0 s earns nothing by itself, so the 14,760 can come only from the hour before,
    // whose popup had no time to appear.
    EXPECT_NEAR(Leave(0s), 29'520 / 2, 1);
    EXPECT_GE(Get<MAfkTimer>().GetLevelOfflineTime("Test"), 3600) << "the next start would not offer it";
}

TEST_F(OfflineEarningTest, ComesAfterTheBoxThatTookTheScreenAMomentBefore) {
    auto& queue = scene->container.Get<QueuedEventsController>();
    // At 0.55 s the popup is not up yet and at 0.7 s it would be, so the queue is held just before
    // its turn. It has to wait for GoOn() even though its own delay has long passed.
    EXPECT_EQ(Leave(1h, 0.55), 0);
    queue.Hold();
    Pass(1);
    EXPECT_FALSE(popup->IsOpened.Get());
    queue.GoOn();
    Pass(0.1);
    EXPECT_TRUE(popup->IsOpened.Get());
}

TEST_F(OfflineEarningTest, CoinsInTheAirAreSavedWhenThePlayerLeaves) {
    Leave(10h);
    popup->_closeButton->Click();
    Pass(0.1);
    process->application.Paused.Raise(true); // and perhaps never back
    EXPECT_NEAR(Saved(), 29'520, 10);
    EXPECT_LE(Get<MAfkTimer>().GetLevelOfflineTime("Test"), 2) << "it would be offered again";
    process->application.Paused.Raise(false);

    // A reward still on its way must also reach the record when the game is ended in order,
    // without a pause before it.
    scene->container.Get<MoneyRewardAnimator>().GetReward(1e9, {});
    Start(); // the game ends in the ordinary way
    EXPECT_GE(Saved(), 1e9);
}

TEST_F(OfflineEarningTest, WhoIsGoneAMomentAfterTakingItHasItOnce) {
    Leave(10h);
    popup->_closeButton->Click();
    StartAfterKill();
    // Repeats the ten hours already spent away. That about 0 s are expected after it shows that
    // the clock of the new game starts without them.
    process->clock.Shift(10h);
    EXPECT_NEAR(Saved(), 29'520, 10);
    EXPECT_NEAR(Get<MAfkTimer>().GetLevelOfflineTime("Test"), 0, 3) << "it would be offered again";
}

TEST_F(OfflineEarningTest, TheNextOfferIsNotLostWithTheGame) {
    Leave(10h);
    // Two absences are now pending. Closing the popup settles the first one, worth 29,520, and the
    // later hour has to stay in the timer as 3,600 s for the next start.
    Leave(1h); // the first one is still open
    popup->_closeButton->Click();
    StartAfterKill();
    process->clock.Shift(11h);
    EXPECT_NEAR(Saved(), 29'520, 10);
    EXPECT_NEAR(Get<MAfkTimer>().GetLevelOfflineTime("Test"), 3600, 5);
}

TEST_F(OfflineEarningTest, AnAdPaysTwiceAsMuchInTenCoins) {
    Leave(10h);
    popup->_getExtraButton->Button().Click();
    popup->_closeButton->Click(); // another finger, before the ad covers it
    Pass(6);
    scene->Root().FindNamed("LocalAd")->FindNamed("Close")->Find<Button>()->Click();
    std::vector<long> coins;
    double before = 0;
    // Notes each rise of the shown amount as one coin, while exchange() keeps the new amount for
    // the next comparison. Ten rises of 5,904 make 59,040, twice 29,520; two coins landing in the
    // same step would be noted as one and fail the test.
    for (double passed = 0; passed < 4; passed += Step) {
        Pass(Step);
        const double money = Get<ShownMoney>().Amount().Get();
        if (money > before) coins.push_back(std::lround(money - std::exchange(before, money)));
    }
    EXPECT_FALSE(popup->IsOpened.Get());
    EXPECT_NEAR(stats.Money.Get(), 59'040, 0.1);
    EXPECT_EQ(coins, std::vector<long>(10, 5904));
}
