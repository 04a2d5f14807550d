#include "tutorials/park/RateUsTutorial.h"

#include "park/screen/GameScreen.h"
#include "settings/RateUsPopup.h"
#include "support/TestPark.h"
#include "ui/base/MUI.h"

namespace {

TEST(RateUsTutorial, AsksAsTheSlideReachesItsLevelAndNeverAgain) {
    TestPark park;
    const MUI& ui = park.scene->container.Get<MUI>();
    auto& popup = ui.GetWindow<RateUsPopup>();
    Reactive<int>& slide = park.stats.Station(StationType::Slide).UpgradedLevelNumber;
    park.Build({.type = StationType::Slide});
    slide.Set(RateUsTutorial::SlideLevel - 1);
    ui.GetWindow<GameScreen>().Open();
    park.Open();
    park.Pass(1);
    EXPECT_FALSE(popup.IsOpened.Get());
    slide.Set(RateUsTutorial::SlideLevel);
    park.Pass(0.5);
    EXPECT_TRUE(popup.IsOpened.Get());
    EXPECT_FALSE(park.scene->container.Get<RateUsTutorial>().IsNotEnded());

    popup.Close();
    slide.Set(RateUsTutorial::SlideLevel + 1);
    park.Pass(0.5);
    EXPECT_FALSE(popup.IsOpened.Get());
}

TEST(RateUsPopup, NobodyClosesItByMistakeAsItComes) {
    TestPark park;
    park.Build({.type = StationType::Slide});
    park.Open();
    auto& popup = park.scene->container.Get<MUI>().GetWindow<RateUsPopup>();
    popup.OpenByFade();
    park.Pass(0.1);
    popup.CloseByButton();
    EXPECT_FALSE(popup.IsFadingAway());
    park.Pass(0.1);
    popup.CloseByButton();
    EXPECT_TRUE(popup.IsFadingAway());
}

} // namespace
