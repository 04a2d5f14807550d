#include "meta/city/MetaController.h"

#include <SDL_mixer.h>
#include <gtest/gtest.h>
#include <stdlib.h>

#include "app/benchmarks/GrownPark.h"
#include "core/audio/MAudio.h"
#include "core/scenes/MSceneLoader.h"
#include "economy/gems/GemsUI.h"
#include "engine/widgets/Label.h"
#include "meta/StreetVisitor.h"
#include "meta/running/IdleCurrencyController.h"
#include "meta/street/BossRunningController.h"
#include "meta/street/BossRunningTransitionScreen.h"
#include "park/offline/OfflineIncomePopup.h"
#include "render/DriverLeaks.h"

namespace {

struct MetaControllerTest : testing::Test {
    GrownPark park{1, 10};
    StreetVisitor player{*park.game};

    template <class T>
    T& OfPark() {
        return player.Home().container.Get<T>();
    }
    bool IsHeard(Scene& scene) {
        const int before = Mix_Playing(-1);
        scene.container.Get<MAudio>().PlaySound(AudioEvent::BuildingStarUpgrade);
        return Mix_Playing(-1) > before;
    }
    template <class T>
    bool Opens() {
        for (int i = 0; i < 20; ++i, player.Pass(0.5)) {
            if (OfPark<MUI>().GetWindow<T>().IsOpened.Get()) return true;
            WindowGuide::Leave(OfPark<MUI>());
        }
        return false;
    }
};

TEST_F(MetaControllerTest, TheParkEarnsOnUnseenAndAllIsBackAfterwards) {
    const GrownPark other(1, 10);
    const StreetVisitor stays(*other.game);
    player.Go();
    EXPECT_FALSE(player.HomeScreen().IsOpened.Get());
    EXPECT_EQ(player.GemsFor(5), 5);
    EXPECT_TRUE(player.Queue(player.Home()).IsCurrentEventGlobal());
    player.Pass(20);
    player.Return();
    stays.Pass(player.everything.clock.GameTime() - stays.everything.clock.GameTime());
    EXPECT_EQ(player.Money(), stays.Money());
    EXPECT_TRUE(player.HomeScreen().IsOpened.Get());
    EXPECT_FALSE(player.City().IsOpened.Get());
    EXPECT_FALSE(player.Queue(player.Home()).IsCurrentEventGlobal());
    EXPECT_EQ(player.GemsFor(5), 5);
}

TEST_F(MetaControllerTest, WhatFliesHasLandedOnceTheDoorsAreClosed) {
    player.Go();
    Container& street = player.Street()->container;
    const GemsUI& counter = *player.City()._gemsUI;
    const std::string before = counter.Label().Text();
    GemsReward(5, GemRewardSource::shop).Apply(street.Get<RewardEvents>(), player.City().Owner(), {});
    EXPECT_EQ(counter.Label().Text(), before);
    street.Get<BaseUI>().GetWindow<BossRunningTransitionScreen>().FilledTheScreen.Raise();
    EXPECT_EQ(counter.Label().Text(), std::to_string(street.Get<GameStats>().HardBalance().Get()));
    EXPECT_EQ(player.GemsFor(5), 5) << "what is won later still comes";
}

TEST_F(MetaControllerTest, TheSecondWayThereLoadsNothing) {
    player.Go();
    const Scene* const street = player.Street();
    player.Return();
    player.SetOff();
    player.Pass(0.45);
    EXPECT_TRUE(player.IsThere());
    EXPECT_EQ(player.Street(), street);
}

TEST_F(MetaControllerTest, OnlyWhereThePlayerIsSomethingIsHeard) {
    const DriverLeaks driverLeaks;
    setenv("SDL_AUDIODRIVER", "dummy", true);
    player.everything.speaker.Open();
    unsetenv("SDL_AUDIODRIVER");
    for (int visit = 0; visit < 2; ++visit) {
        player.Go();
        EXPECT_TRUE(IsHeard(*player.Street()));
        EXPECT_FALSE(IsHeard(player.Home()));
        EXPECT_FALSE(player.Queue(*player.Street()).IsCurrentEventGlobal()) << "its buttons can be used";
        player.Return();
        EXPECT_FALSE(IsHeard(*player.Street()));
        EXPECT_TRUE(IsHeard(player.Home()));
    }
}

// A link that was followed begins the park anew, wherever the player is.
TEST_F(MetaControllerTest, AParkThatBeginsAnewTakesTheStreetAlong) {
    auto& bucket = player.everything.container.Get<IdleCurrencyController>();
    player.Go();
    player.Street()->container.Get<BossRunningController>().GoToIdle();
    player.Pass(1);
    ASSERT_FALSE(bucket.IsAutoModeEnabled()) << "coins on the road bring it";
    OfPark<MSceneLoader>().ReloadActivePark();
    player.Pass(3);
    EXPECT_EQ(player.Street(), nullptr);
    EXPECT_TRUE(bucket.IsAutoModeEnabled());
    const StreetVisitor again(*park.game);
    EXPECT_TRUE(again.HomeScreen().IsOpened.Get());
    again.Go();
    EXPECT_EQ(again.GemsFor(5), 5);
}

TEST_F(MetaControllerTest, WhoWasAwayDuringAVisitIsPaidAtHome) {
    player.Go();
    park.game->Pause();
    player.everything.clock.Shift(std::chrono::hours(1));
    park.game->Resume();
    player.Pass(3);
    EXPECT_TRUE(player.City().IsOpened.Get());
    EXPECT_FALSE(OfPark<MUI>().GetWindow<OfflineIncomePopup>().IsOpened.Get());
    player.Return();
    EXPECT_TRUE(Opens<OfflineIncomePopup>());
}

} // namespace
