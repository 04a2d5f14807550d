/*
 * Plays the runner's road in a visited street: dashes put coins and bags on it, and the runner
 * picks them up as time runs. Time therefore has to pass between a dash and a check of what was
 * collected. The screen, the road and the bucket popup share one currency controller, so a test
 * can fill or empty it directly and watch the widgets follow. Other tests kill, pause or reload
 * the game and check that earnings are paid once and that the runner stands where he should.
 */
#include "meta/road/MIdleRunning.h"

#include <gmock/gmock.h>

#include "engine/widgets/Label.h"
#include "meta/VisitedStreet.h"
#include "meta/road/track/BaseLevelEnding.h"
#include "meta/road/track/IdleRunningLevel.h"
#include "meta/road/window/IdleCurrencyPopup.h"
#include "meta/road/window/RewardDashUI.h"
#include "meta/running/DashBalance.h"
#include "meta/running/IdleCurrencyBalance.h"
#include "meta/running/IdleCurrencyController.h"
#include "meta/running/IdleRunningProgress.h"
#include "meta/running/RewardedDashAttemptController.h"
#include "monetisation/ads/UIRewardedButton.h"
#include "rewards/meta/MetaRewards.h"
#include "saves/PrefsManager.h"
#include "saves/Records.h"
#include "support/KilledMoments.h"
#include "support/PassingFolder.h"

namespace {

struct MIdleRunningTest : VisitedStreet {
    IdleRunningScreen& Screen() { return Window<IdleRunningScreen>(); }
    // The map sorts the coins by z, so the letters follow the road whatever order the search
    // returns. Coins at exactly the same z would count as one, and inactive coins are left out.
    std::string Coins() { // wet and dry ones, as the runner will meet them
        std::map<float, char> road;
        for (const IdleRunningCurrency* coin : Level().Owner().FindAllBelow<IdleRunningCurrency>())
            if (coin->IsActive())
                road[coin->Owner().Position().z] = coin->_type == IdleRunningCurrencyType::Idle ? 'w' : 'd';
        std::string coins;
        for (const auto& [z, type] : road) coins += type;
        return coins;
    }
    void ComeToTheStreet() {
        Street().Get<BossRunningController>().GoToIdle();
        park.Run(1);
    }
    // Looked up on each call, because a test removes the scene and loads it again; a kept
    // reference would outlive its level.
    IdleRunningLevel& Level() { return *everything.scenes.Find("Meta")->Root().FindBelow<IdleRunningLevel>(); }
};

TEST_F(MIdleRunningTest, WhatARunEarnsComesOnceWheneverTheGameIsKilled) {
    const auto& balance = Street().Get<DashBalance>();
    const double subStage = balance.GetSubStageReward(), stage = balance.GetStageReward();
    const PassingFolder folder;
    int moments = 0;
    // Nine rounds make one dash each. The tenth makes none and gives the runner ten seconds to
    // pick up what still lies there.
    for (int dash = 1; dash <= 10; ++dash) {
        const auto kills = ProfilesOfKillsWithin(park.game->Profile(), folder.path / std::to_string(dash),
                                                 [&] { dash < 10 ? Dash(1) : park.Run(10); });
        for (const std::filesystem::path& profile : kills) {
            SaveStore store(profile, false);
            const PrefsManager killed(store);
            IdleRunningSavedData run;
            IdleCurrencySavedData road;
            ReadRecord("run", killed.GetString("pref_idle_running_progress_v2_28_plus"), run);
            ReadRecord("road", killed.GetString("pref_idle_currency_progress"), road);
            // Whatever the moment, coins in the pocket plus coins and bags on the road equal what
            // the finished stages have earned. After nine dashes that is 9 sub-stage rewards and 3
            // stage rewards. A coin lost or paid twice in a kill would break the sum.
            EXPECT_NEAR(killed.GetDouble("GS_InvestCoins") + road.NonIdleCurrency.Get() + road.StageRewards.Get(),
                        run.AllSubStage.Get() * subStage + run.AllStage.Get() * stage, 0.01);
            ++moments;
        }
    }
    EXPECT_GT(moments, 30);
    EXPECT_GT(Get<GameStats>().InvestCoins.Get(), 3 * stage + 8 * subStage) << "it lay on the road";
}

TEST_F(MIdleRunningTest, ADashPutsThreeDryCoinsBetweenTwoWetOnes) {
    park.Run(10);
    // At least three wet coins and no dry one, since nobody has dashed yet.
    EXPECT_THAT(Coins(), testing::MatchesRegex("www+"));
    DashButton().Click();
    // Between two neighbouring wet coins there are exactly three dry ones: "wdddwdddw" fits,
    // "wddw" doesn't. Dry coins before the first wet one or after the last are allowed. The same
    // must hold a second later, when the runner has moved on.
    EXPECT_THAT(Coins(), testing::MatchesRegex("d*(wddd)+wd*"));
    park.Run(1);
    EXPECT_THAT(Coins(), testing::MatchesRegex("d*(wddd)+wd*"));
}

TEST_F(MIdleRunningTest, ABagBurstsIntoEightCoins) {
    const double stage = Street().Get<DashBalance>().GetStageReward();
    const auto& bags = Get<IdleCurrencyController>().AllStageRewards();
    std::vector<double> coins;
    // Notes how much each fall takes away and merely remembers a rise. A bag that is laid down
    // thus adds no entry, and its bursting adds one per coin.
    const Subscription counting = bags.SubscribeChanges([&, lay = 0.](double lie) mutable {
        if (lie < lay) coins.push_back(lay - lie);
        lay = lie;
    });
    // Three dashes complete one stage, which puts down a single bag.
    Dash(3);
    park.Run(20);
    ASSERT_EQ(coins.size(), 8u);
    for (const double coin : coins) EXPECT_NEAR(coin, stage / 8, 1e-9);
}

TEST_F(MIdleRunningTest, AdsPayWhatMoneyDoesNotFiveTimesADay) {
    const auto& offer = *Screen().Owner().FindBelow<RewardDashUI>();
    EXPECT_FALSE(offer._mainBlock->IsActive());
    Get<LevelStats>().Money.Set(2);
    EXPECT_TRUE(offer._mainBlock->IsActive());
    // The pause is checked before each ad, so the fifth one is still on offer and the pause shows
    // only after it.
    for (int left = 5; left > 0; --left) {
        EXPECT_FALSE(offer._pause->IsActive());
        Street().Get<RewardedDashAttemptController>().OnSeen();
    }
    EXPECT_TRUE(offer._pause->IsActive());
    park.Run(1);
    EXPECT_EQ(offer._timerTMP->Text(), "Next free: 23h 59m 59s");
}

TEST_F(MIdleRunningTest, HeStopsAtTheDoorAndStandsThereWhenThePlayerComesBack) {
    // Nine dashes end the run. The button reads "Enter" at once but can't be used until the runner
    // has arrived.
    Dash(9);
    EXPECT_EQ(Screen().AccelerationButton()._buttonLabel->Text(), everything.texts.Get("Enter"));
    EXPECT_FALSE(DashButton().IsUsable()) << "he is on his way";
    EXPECT_EQ(DashButton().Owner().LocalScale().x, 1) << "it stays";
    park.Run(10);
    EXPECT_TRUE(DashButton().IsUsable());
    EXPECT_NEAR(Level().Ending().RequiredDistance(), 0, 0.3);
    EXPECT_TRUE(Get<IdleCurrencyController>().IsAutoModeEnabled());

    Screen().CloseByButton();
    EXPECT_FALSE(Screen().IsOpened.Get());
    park.Run(1);
    Street().Get<BossRunningController>().GoToIdle();
    // A tenth of a second is too short for the whole way, so he has to be placed at the door on
    // return.
    park.Run(0.1);
    EXPECT_TRUE(DashButton().IsUsable());
    EXPECT_NEAR(Level().Ending().RequiredDistance(), 0, 0.3);
}

TEST_F(MIdleRunningTest, TheSixthRunLeadsDownAnotherStreetOnceWharfStreetIsLoadedAgain) {
    const std::string before = Level().Owner().name;
    Screen().CloseByButton();
    park.Run(1);
    // Runs count from 0, so 5 is the sixth.
    Get<IdleRunningProgress>().BeginRun(5);
    ComeToTheStreet();
    EXPECT_EQ(Level().Owner().name, before);
    // Coming back to the street keeps the road that is already there; another one is chosen when
    // the scene is loaded.
    everything.scenes.Remove(*everything.scenes.Find("Meta"));
    Get<MSceneLoader>().LoadScene(SceneIndices::Meta, {.sceneMode = SceneMode::Additive});
    park.Run(1);
    ComeToTheStreet();
    EXPECT_NE(Level().Owner().name, before);
}

TEST_F(MIdleRunningTest, NobodyPaysForAnEmptyBucket) {
    auto& storage = Get<IdleCurrencyController>();
    storage.CollectAllIdleCurrency(InvestCoinSource::popup_closing);
    auto& bucket = Window<IdleCurrencyPopup>();
    bucket.Open();
    EXPECT_TRUE(bucket._rewardedButton->IsLocked());
    // The popup stays open, so the button has to unlock by itself when the bucket gets something.
    storage.AddCurrencyByElapsedTime(3600);
    EXPECT_FALSE(bucket._rewardedButton->IsLocked());
}

TEST_F(MIdleRunningTest, TheBucketsTimeGoesOnWhileSomebodyRuns) {
    auto& storage = Get<IdleCurrencyController>();
    storage.CollectAllIdleCurrency(InvestCoinSource::popup_closing);
    storage.AddCurrencyByElapsedTime(600);
    auto& bucket = Window<IdleCurrencyPopup>();
    bucket.Open();
    const std::string before = bucket._timeLabel->Text();
    // The extra half second keeps the label away from the change between two whole seconds: 600 +
    // 3.5 reads as 10m 3s.
    park.Run(3.5);
    EXPECT_EQ(before + " " + bucket._timeLabel->Text(), "10m 10m 3s");
    bucket.Close();
    storage.AddCurrencyByElapsedTime(1e6);
    bucket.Open();
    park.Run(3.5);
    EXPECT_EQ(bucket._timeLabel->Text(), "1h") << "no longer than it fills";
}

TEST_F(MIdleRunningTest, APauseIsPaidOnce) {
    const IdleCurrencyController& bucket = Get<IdleCurrencyController>();
    const double income = Get<IdleCurrencyBalance>().IncomePerSecond().Get();
    park.Run(10);
    const double before = bucket.IdleCurrency().Get();
    EXPECT_GT(before, 4 * income) << "wet coins bring it";
    park.game->Pause();
    everything.clock.Shift(std::chrono::minutes(30));
    park.game->Resume();
    park.Run(10);
    // Divided by the income per second, the gain becomes seconds: 1800 of pause and 10 of running.
    // The tolerance leaves room for wet coins not yet reached, while a pause paid twice would be
    // far outside it.
    EXPECT_NEAR((bucket.IdleCurrency().Get() - before) / income, 1800 + 10, 5);
}

} // namespace
