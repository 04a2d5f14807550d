#include <gtest/gtest.h>

#include "app/benchmarks/GrownPark.h"
#include "app/game/Game.h"
#include "app/player/WindowGuide.h"
#include "core/pool/MPool.h"
#include "core/scenes/MSceneLoader.h"
#include "core/stats/GameStats.h"
#include "core/stats/LevelStats.h"
#include "engine/content/Services.h"
#include "monetisation/investor/InvestorPopup.h"
#include "monetisation/purchases/Purchases.h"
#include "monetisation/shop/boxes/ShopBoxes.h"
#include "monetisation/shop/window/ShopWindow.h"
#include "outfits/window/UIOutfitsPopup.h"
#include "park/levels/Level.h"
#include "rewards/boxes/ChestReward.h"
#include "rewards/boxes/LootBoxConfig.h"
#include "rewards/boxes/LootBoxInventory.h"
#include "rewards/boxes/opening/LootBoxOpener.h"
#include "rewards/boxes/opening/LootBoxScreen.h"
#include "ui/base/MUI.h"
#include "ui/queue/QueuedEventsController.h"
#include "view/camera/MCamera.h"

namespace {

struct BesideParkTest : testing::Test {
    GrownPark park{1, 10};

    Process& Everything() { return park.game->process; }
    template <class T>
    T& Of(SceneIndices scene) {
        return Everything().scenes.Find(scene == SceneIndices::Meta ? "Meta" : "Main")->container.Get<T>();
    }
    template <class T>
    T& OfPark() {
        return Of<T>(SceneIndices::Main);
    }
    template <class T>
    T& Beside() {
        return Of<T>(SceneIndices::Meta);
    }
    template <class T>
    bool IsShared() {
        return &OfPark<T>() == &Beside<T>();
    }
    void Visit() {
        auto& scenes = Everything().container.Get<SceneList>();
        scenes.Compose(SceneIndices::Meta, [](Scene& scene) { FillScene(scene, "scenes/BesidePark"); });
        Everything().container.Get<MSceneLoader>().LoadScene(SceneIndices::Meta, {.sceneMode = SceneMode::Additive});
        park.Run(1);
        ASSERT_TRUE(scenes.IsLoaded(SceneIndices::Meta));
    }
    int GemsFor(int amount) { // that the player gets
        GameStats& stats = Everything().container.Get<GameStats>();
        const int before = stats.HardBalance().Get();
        GemsReward(amount, GemRewardSource::shop).ApplyImmediate(Everything().container.Get<RewardEvents>(), {});
        return stats.HardBalance().Get() - before;
    }
};

} // namespace

TEST_F(BesideParkTest, WhatThePlayerOwnsIsTheParksAndTheScreenIsItsOwn) {
    Visit();
    EXPECT_TRUE(IsShared<LootBoxInventory>() && IsShared<Purchases>() && IsShared<LevelStats>() && IsShared<MGame>());
    EXPECT_FALSE(IsShared<LootBoxOpener>() || IsShared<ShopBoxes>() || IsShared<BaseUI>() || IsShared<MPool>() ||
                 IsShared<QueuedEventsController>() || IsShared<MAudio>() || IsShared<Tweens>() || IsShared<Infos>());
    EXPECT_THROW(Beside<MCamera>(), std::logic_error) << "the park's would show the park";
}

TEST_F(BesideParkTest, ABoxWonThereIsInTheParkAfterTheNextStart) {
    const int before = OfPark<LootBoxInventory>().LootBoxAmount();
    Visit();
    NonReactiveChestReward(2, LootBoxType::big, LootBoxSource::boss_fight)
        .ApplyImmediate(Everything().container.Get<RewardEvents>(), {});
    EXPECT_EQ(OfPark<LootBoxInventory>().LootBoxAmount(), before + 2) << "given once, whoever listens";
    park.Start();
    EXPECT_EQ(OfPark<LootBoxInventory>().LootBoxAmount(), before + 2);
}

TEST_F(BesideParkTest, ItsWindowsOpenThereWhileTheParkEarnsOn) {
    Visit();
    BaseUI& ui = Beside<BaseUI>();
    const double money = OfPark<LevelStats>().Money.Get();
    ui.ShowWindowByFade<ShopWindow>();
    park.Run(10);
    EXPECT_TRUE(ui.GetWindow<ShopWindow>().IsOpened.Get());
    EXPECT_FALSE(OfPark<BaseUI>().GetWindow<ShopWindow>().IsOpened.Get());
    EXPECT_GT(OfPark<LevelStats>().Money.Get(), money);

    const LootBoxData& box = OfPark<LootBoxConfig>().Box(LootBoxType::small);
    Beside<ShopBoxes>().GiveForAd(box, LootBoxSource::ad_reward);
    park.Run(1);
    EXPECT_TRUE(ui.GetWindow<LootBoxScreen>().IsOpened.Get());
    ui.CloseAllWindows();
    ui.GetWindow<InvestorPopup>().Init({.money = 1000});
    ui.ShowWindowByFade<InvestorPopup>();
    park.Run(1);
    EXPECT_TRUE(ui.GetWindow<InvestorPopup>().IsOpened.Get());
    ui.CloseAllWindows();
    ui.ShowWindowByFade<UIOutfitsPopup>();
    park.Run(1);
    EXPECT_TRUE(ui.GetWindow<UIOutfitsPopup>().IsOpened.Get());
}

TEST_F(BesideParkTest, RewardsAreGivenOnceWhicheverSceneIsInFront) {
    Visit();
    EXPECT_EQ(GemsFor(5), 5);
    Everything().container.Get<RewardEvents>().Receivers.BringToFront(*Everything().scenes.Find("Main"));
    EXPECT_EQ(GemsFor(5), 5);
    Everything().container.Get<SceneList>().Unload(SceneIndices::Meta);
    park.Run(0.1);
    EXPECT_EQ(GemsFor(5), 5);
}

TEST_F(BesideParkTest, ItEndsWithThePark) {
    Visit();
    Beside<BaseUI>().ShowWindow<ShopWindow>();
    Everything().container.Get<MSceneLoader>().ReloadActivePark();
    park.Run(2);
    EXPECT_FALSE(Everything().container.Get<SceneList>().IsLoaded(SceneIndices::Meta));
    EXPECT_EQ(GemsFor(5), 5);
    Visit();
    EXPECT_EQ(GemsFor(5), 5);
}
