#include "meta/road/MIdleRunning.h"

#include <gtest/gtest.h>

#include "app/Game.h"
#include "app/GrownPark.h"
#include "core/scenes/MSceneLoader.h"
#include "core/stats/GameStats.h"
#include "core/stats/LevelStats.h"
#include "engine/scene/Scenes.h"
#include "engine/widgets/Button.h"
#include "meta/road/track/BaseLevelEnding.h"
#include "meta/road/track/IdleRunningLevel.h"
#include "meta/road/window/IdleRunningAccelerationButton.h"
#include "meta/road/window/IdleRunningScreen.h"
#include "meta/running/DashBalance.h"
#include "meta/running/IdleCurrencyBalance.h"
#include "meta/running/IdleCurrencyController.h"
#include "meta/running/IdleRunningProgress.h"
#include "meta/street/BossRunningController.h"
#include "saves/Records.h"
#include "support/EachWrite.h"
#include "ui/base/BaseUI.h"

namespace {

struct MIdleRunningTest : testing::Test {
    GrownPark park{1, 5};
    Process& everything = park.game->process;

    MIdleRunningTest() {
        Get<MSceneLoader>().LoadScene(SceneIndices::Meta, {.sceneMode = SceneMode::Additive});
        park.Run(1);
        Street().Get<BossRunningController>().GoToIdle();
        Get<LevelStats>().Money.Set(1e9);
    }
    template <class T>
    T& Get() {
        return everything.container.Get<T>();
    }
    Container& Street() { return everything.scenes.Find("Meta")->container; }
    IdleRunningScreen& Screen() { return Street().Get<BaseUI>().GetWindow<IdleRunningScreen>(); }
    Button& DashButton() { return *Screen().AccelerationButton()._button; }
    IdleRunningLevel& Level() { return *everything.scenes.Find("Meta")->Root().FindBelow<IdleRunningLevel>(); }
    void Dash(int times) {
        for (int i = 0; i < times; ++i) {
            DashButton().Click();
            park.Run(1.5);
        }
    }
};

TEST_F(MIdleRunningTest, WhatARunEarnsComesOnceWheneverTheGameIsKilled) {
    const auto& balance = Street().Get<DashBalance>();
    const double subStage = balance.GetSubStageReward(), stage = balance.GetStageReward();
    const EachWrite writes(park.game->Profile());
    Dash(9);
    park.Run(10);
    EXPECT_GT(writes.Look([&](const PrefsManager& killed) {
        IdleRunningSavedData run;
        IdleCurrencySavedData road;
        ReadRecord("run", killed.GetString("pref_idle_running_progress_v2_28_plus"), run);
        ReadRecord("road", killed.GetString("pref_idle_currency_progress"), road);
        const double coins = killed.GetDouble("GS_InvestCoins", 0);
        EXPECT_NEAR(coins + road.NonIdleCurrency.Get() + road.StageRewards.Get(),
                    run.AllSubStage.Get() * subStage + run.AllStage.Get() * stage, 0.01);
    }),
              30);
    EXPECT_GT(Get<GameStats>().InvestCoins.Get(), 3 * stage + 8 * subStage) << "it lay on the road";
}

TEST_F(MIdleRunningTest, HeStopsAtTheDoorAndStandsThereWhenThePlayerComesBack) {
    Dash(9);
    EXPECT_FALSE(DashButton().IsUsable()) << "he is on his way";
    park.Run(10);
    EXPECT_TRUE(DashButton().IsUsable());
    EXPECT_NEAR(Level().Ending().RequiredDistance(), 0, 0.3);
    EXPECT_TRUE(Get<IdleCurrencyController>().IsAutoModeEnabled());

    Screen().CloseByButton();
    EXPECT_FALSE(Screen().IsOpened.Get());
    park.Run(1);
    Street().Get<BossRunningController>().GoToIdle();
    park.Run(0.1);
    EXPECT_TRUE(DashButton().IsUsable());
    EXPECT_NEAR(Level().Ending().RequiredDistance(), 0, 0.3);
}

TEST_F(MIdleRunningTest, APauseIsPaidOnce) {
    const IdleCurrencyController& bucket = Get<IdleCurrencyController>();
    const double income = Get<IdleCurrencyBalance>().IncomePerSecond().Get();
    park.Run(10);
    const double before = bucket.IdleCurrency().Get();
    EXPECT_GT(before, 4 * income) << "wet coins bring it";
    park.game->Pause();
    everything.clock.Shift(std::chrono::hours(1));
    park.game->Resume();
    park.Run(10);
    EXPECT_NEAR((bucket.IdleCurrency().Get() - before) / income, 3600 + 10, 5);
}

} // namespace
