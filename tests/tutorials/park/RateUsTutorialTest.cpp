#include "tutorials/park/RateUsTutorial.h"

#include "monetisation/offers/UnaskedOffers.h"
#include "park/screen/GameScreen.h"
#include "settings/RateUsPopup.h"
#include "support/TestPark.h"
#include "ui/base/MUI.h"

namespace {

struct PraisePark : TestPark {
    RateUsTutorial& tutorial = scene->container.Get<RateUsTutorial>();
    const RateUsPopup& popup = scene->container.Get<MUI>().GetWindow<RateUsPopup>();

    explicit PraisePark(int slideLevel) {
        Build({.type = StationType::Slide});
        stats.Station(StationType::Slide).UpgradedLevelNumber.Set(slideLevel);
        scene->container.Get<MUI>().GetWindow<GameScreen>().Open();
        Open();
        Pass(1);
    }
    bool Asks() {
        return Until([this] { return popup.IsOpened.Get(); }, UnaskedOffers::Quiet + 5) >= 0;
    }
};

TEST(RateUsTutorial, AsksOnceWhenSlideAndParkHaveComeFarBeItInTwoVisits) {
    PraisePark first(RateUsTutorial::SlideLevel - 1);
    first.stats.Station(StationType::Slide).UpgradedLevelNumber.Set(RateUsTutorial::SlideLevel);
    EXPECT_FALSE(first.Asks());
    ASSERT_TRUE(first.Prefs().HasKey("Pref_Rate_Us_Owed"));

    PraisePark next(RateUsTutorial::SlideLevel + 7);
    EXPECT_FALSE(next.tutorial.IsNotEnded());
    next.Prefs().SetInt("Pref_Rate_Us_Owed", 1);
    ASSERT_TRUE(next.tutorial.IsNotEnded());
    next.tutorial.Subscribe(); // as the start does
    EXPECT_FALSE(next.Asks());
    next.stats.StarsLevel.Set(3);
    EXPECT_TRUE(next.Asks());
    EXPECT_FALSE(next.tutorial.IsNotEnded());
}

} // namespace
