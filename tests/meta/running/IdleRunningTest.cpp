/*
 * Checks the rules of a run: what dashes cost, what they earn, and how nine of them lead to a boss
 * who has to be beaten before the next run. Money goes in through the level's stats, progress and
 * road currency are saved together, and rewards can be read from either. Raising the level of the
 * run stands for beating the boss, while a new park is entered by setting the level number and
 * then raising the event. Further tests cover ads, old records and damaged ones.
 */
#include <gtest/gtest.h>

#include "analytics/MAnalytics.h"
#include "config/prices/IBalanceConfig.h"
#include "core/texts/DoubleConverter.h"
#include "meta/bossfight/BossFight.h"
#include "meta/running/DashBalance.h"
#include "meta/running/Dashes.h"
#include "meta/running/IdleCurrencyBalance.h"
#include "meta/running/IdleCurrencyController.h"
#include "meta/running/IdleRunningProgress.h"
#include "meta/running/RewardedDashAttemptController.h"
#include "park/levels/RunningLevel.h"
#include "park/saving/LevelRecords.h"
#include "saves/cloud/CloudBootstrapPart.h"
#include "support/EachWrite.h"
#include "support/Reports.h"
#include "support/TestPark.h"

namespace {

struct IdleRunningTest : testing::Test, TestPark {
    Dashes& dashes = scene->container.Get<Dashes>();
    DashBalance& balance = scene->container.Get<DashBalance>();
    IdleRunningProgress& progress = Get<IdleRunningProgress>();
    IdleCurrencyController& currency = Get<IdleCurrencyController>();

    // The last upgrade of the park's last station costs about a million.
    IdleRunningTest() {
        // Asks the park's own balance, so the dash prices are compared with what the station
        // really charges.
        const auto price = [this](int level) {
            return scene->container.Get<RunningLevel>()
                .Balance()
                .GetValueConfig(StationType::Bar)
                .PriceValueConfig()
                .GetUpgradePrice(2, level, 0);
        };
        config._buildingMaxLvl = 1;
        while (price(config._buildingMaxLvl + 1) < 1.1e6) ++config._buildingMaxLvl;
        lastPrice = price(config._buildingMaxLvl);
    }
    double lastPrice = 0;

    // Expects each purchase to succeed, so a test has to provide the money and must not ask for
    // more dashes than the run has left.
    void Run(int amount) {
        for (int i = 0; i < amount; ++i) EXPECT_TRUE(dashes.Buy());
    }
    std::string SavedProgress() { return Prefs().GetString("pref_idle_running_progress_v2_28_plus"); }
};

TEST_F(IdleRunningTest, NineDashesEndARun) {
    stats.Money.Set(36);
    dashes.Begin();
    EXPECT_EQ(balance.AccelerationPrice().Get(), 3);
    // The first dash costs 3, yet nine cost 36 rather than 27, so the price climbs within a run.
    EXPECT_EQ(balance.GetNextPrices(9), 36);
    // Counted from 0, this is the ninetieth dash, and it costs as much as the station's last
    // upgrade.
    EXPECT_EQ(balance.GetAccelerationPrice(89), std::nearbyint(lastPrice));
    Run(9);
    EXPECT_EQ(stats.Money.Get(), 0);
    stats.Money.Set(1000);
    EXPECT_FALSE(dashes.Buy()) << "the boss waits";
    // Stage and SubStage count from 0 and stay at the last place, 2 and 2, when the run is
    // complete. AllStage and AllSubStage count what was finished: 3 stages of 3 dashes make 9.
    EXPECT_EQ(SavedProgress(),
              R"({"Level":{"value":0},"Stage":{"value":2},"SubStage":{"value":2},"AccelerationAmount":{"value":9},)"
              R"("IsLevelCompleted":{"value":true},"AllStage":{"value":3},"AllSubStage":{"value":9},)"
              R"("InnerLevel":{"value":0},"CoreLevelDataList":[]})");
    EXPECT_NEAR(currency.NonIdleCurrency().Get(), 9 * 8.6285, 1e-3);
    EXPECT_NEAR(currency.AllStageRewards().Get(), 3 * 34.5140, 1e-3);
    // Picking up one bag's worth pays exactly that into the player's coins; the rest stays on the
    // road.
    currency.PickUpStageReward(34.514);
    EXPECT_NEAR(Get<GameStats>().InvestCoins.Get(), 34.514, 1e-9);
    EXPECT_EQ(
        TakeReports(Get<MAnalytics>(), {"dash_level_started", "dash_level_finished"}),
        (std::vector<std::string>{"dash_level_started 1 1", "dash_level_finished 1 1", "dash_level_started 1 2",
                                  "dash_level_finished 1 2", "dash_level_started 1 3", "dash_level_finished 1 3"}));
}

TEST_F(IdleRunningTest, WhatThePriceReadsIsEnough) {
    // Buys on until a dash costs at least 1000 and one is still left in the run. When a run is
    // complete Buy refuses, and the next level has to begin for the loop to go on.
    while (balance.GetNextPrices(1) < 1000 || dashes.GetLeft() == 0) {
        stats.Money.Set(1e6);
        if (!dashes.Buy()) progress.IncreaseLevel();
    }
    const double price = balance.GetNextPrices(1), shown = DoubleConverter::GetRightRounded(price);
    // The case is worth checking only if the displayed price was rounded down. The player then has
    // less than the exact price, and the purchase must still leave 0 and no debt.
    ASSERT_LT(shown, price);
    stats.Money.Set(shown);
    EXPECT_TRUE(dashes.Buy());
    EXPECT_EQ(stats.Money.Get(), 0);
}

TEST_F(IdleRunningTest, KilledAtAnyMomentADashIsPaidAndRunOrNeither) {
    stats.Money.Set(100);
    const EachWrite writes(profile);
    Run(1);
    // One write has to hold all three: 100 - 3 = 97 money, the finished sub-stage and its 8.62
    // coins on the road.
    EXPECT_EQ(writes.Look([&](const PrefsManager& killed) {
        EXPECT_NE(killed.GetString(FastChangingLevelStatsJson::Key(AdditionalLevelKeyType::Main)).find("97"),
                  std::string::npos);
        EXPECT_NE(killed.GetString("pref_idle_running_progress_v2_28_plus").find(R"("AllSubStage":{"value":1})"),
                  std::string::npos);
        EXPECT_NE(killed.GetString("pref_idle_currency_progress").find("8.62"), std::string::npos);
    }),
              1);
}

TEST_F(IdleRunningTest, DashesForAnAdThatNobodyNeedsNowRunLater) {
    stats.Money.Set(1000);
    Run(7);
    // An ad brings three dashes. After seven, two are enough to end the run, and the third is kept
    // for later.
    dashes.OnRewardSeen();
    EXPECT_TRUE(progress.IsLevelCompleted().Get());
    EXPECT_EQ(progress.RewardedDashLeft().Get(), 1);
    // Begin runs kept dashes only when the run is open, so the first call changes nothing and the
    // one after IncreaseLevel uses the last.
    dashes.Begin();
    EXPECT_EQ(progress.RewardedDashLeft().Get(), 1) << "the boss waits";
    progress.IncreaseLevel();
    dashes.Begin();
    EXPECT_EQ(progress.RewardedDashLeft().Get(), 0);
    EXPECT_EQ(progress.SubStage().Get(), 1);

    Open();
    auto& attempts = scene->container.Get<RewardedDashAttemptController>();
    // Four are enough to use up five attempts, because the ad seen above has already taken one.
    for (int i = 0; i < 4; ++i) attempts.OnSeen();
    EXPECT_EQ(attempts.LeftAttempts().Get(), 0);
    EXPECT_NEAR(attempts.TimeBeforeNextReset(), 86400, 1);
    process->clock.Shift(std::chrono::hours(24));
    Pass(0.1);
    EXPECT_EQ(attempts.LeftAttempts().Get(), 5);

    attempts.OnSeen();
    // The reset would now lie more than a year ahead. The attempts are given back at once instead.
    process->clock.Shift(-std::chrono::hours(24 * 365)); // it was wrong
    Pass(0.1);
    EXPECT_EQ(attempts.LeftAttempts().Get(), 5);
}

TEST_F(IdleRunningTest, TheRunGoesOnInTheNextPark) {
    progress.IncreaseLevel();
    stats.Money.Set(1000);
    // Four dashes are one stage of three and one more, which gives Stage 1 and SubStage 1. Both
    // are carried into the next park, while the price starts at 3 again.
    Run(4);
    Get<GameStats>().SetLevelNumber(1);
    game->LevelUpped.Raise();
    EXPECT_EQ(progress.Stage().Get(), 1);
    EXPECT_EQ(progress.SubStage().Get(), 1);
    EXPECT_EQ(balance.GetAccelerationPrice(progress.AccelerationAmount().Get()), 3);
    EXPECT_NEAR(balance.GetSubStageReward(), 25.53, 0.01);
    EXPECT_EQ(scene->container.Get<BossFight>().BossStrength(), 630);
    EXPECT_NEAR(Get<IdleCurrencyBalance>().IncomePerSecond().Get(), 0.0854135, 1e-7);
    // The park that was left is remembered with the place its run had reached.
    EXPECT_NE(SavedProgress().find(R"([{"CoreLevelIndex":0,"LastInnerLevelIndex":1,"Stage":1,"SubStage":1}])"),
              std::string::npos);
    Get<GameStats>().SetLevelNumber(2);
    game->LevelUpped.Raise();
    EXPECT_NEAR(Get<IdleCurrencyBalance>().IncomePerSecond().Get(), 0.0854135, 1e-7) << "no boss was beaten here";
    // Income rises with a beaten boss and not with entering the park, so it jumps here although
    // nothing changed above.
    progress.IncreaseLevel();
    EXPECT_GT(Get<IdleCurrencyBalance>().IncomePerSecond().Get(), 0.968421);
}

TEST_F(IdleRunningTest, AnOldRecordIsTakenOverOnceItCanBeSaved) {
    const std::string old = R"({"Level":{"value":2},"Stage":{"value":1},"SubStage":{"value":9},)"
                            R"("AccelerationAmount":{"value":21},"IsLevelCompleted":{"value":false},)"
                            R"("AllStage":{"value":7},"AllSubStage":{"value":21}})";
    const auto load = [this] { Get<CloudBootstrapPart>().CloudGameReload.Raise(); };
    // SubStage 9 can't occur with three dashes to a stage, so loading cuts it to 2. The totals are
    // taken as they are.
    Prefs().SetString("pref_idle_running_progress", old);
    // While nothing can be written, the old key must stay, or the progress would exist nowhere
    // once the game is closed.
    Prefs().BlockWriting = true;
    load();
    EXPECT_EQ(progress.CurrentLevel().Get(), 2);
    EXPECT_EQ(progress.SubStage().Get(), 2) << "a stage has no more";
    EXPECT_TRUE(Prefs().HasKey("pref_idle_running_progress"));
    Prefs().BlockWriting = false;
    load();
    EXPECT_FALSE(Prefs().HasKey("pref_idle_running_progress"));
    // The old key is gone by now, so this load proves that the new record carries the 21 on its
    // own.
    load();
    EXPECT_EQ(progress.AllSubStage().Get(), 21);
}

TEST_F(IdleRunningTest, ADamagedLevelHoldsNobodyUp) {
    // The largest 32-bit number: a plain step up would overflow, and counting up to it one by one
    // would take very long. Strength and income must still come out finite, and the next level
    // must stay above 0.
    Prefs().SetString("pref_idle_running_progress_v2_28_plus",
                      R"({"Level":{"value":2147483647},"InnerLevel":{"value":2147483647}})");
    Get<CloudBootstrapPart>().CloudGameReload.Raise();
    EXPECT_GT(scene->container.Get<BossFight>().BossStrength(), 0); // counts up to it
    EXPECT_TRUE(std::isfinite(Get<IdleCurrencyBalance>().IncomePerSecond().Get()));
    progress.IncreaseLevel();
    EXPECT_GT(progress.CurrentLevel().Get(), 0);
}

} // namespace
