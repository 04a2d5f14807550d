#include "tutorials/park/RateUsTutorial.h"

#include "monetisation/offers/OfferPause.h"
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
        Get<OfferPause>().End(); // the player has been here for a while
        Pass(1);
    }
    bool Asks() {
        return Until([this] { return popup.IsOpened.Get(); }, UnaskedOffers::Quiet + 5) >= 0;
    }
};

TEST(RateUsTutorial, AsksOnceWhenSlideAndParkHaveComeFarBeItInTwoVisits) {
    PraisePark first(RateUsTutorial::SlideLevel - 1);
    first.stats.StarsLevel.Set(3);
    EXPECT_FALSE(first.Asks());
    first.stats.Station(StationType::Slide).UpgradedLevelNumber.Set(RateUsTutorial::SlideLevel);
    EXPECT_TRUE(first.Asks());
    EXPECT_FALSE(first.tutorial.IsNotEnded());

    PraisePark next(RateUsTutorial::SlideLevel + 7);
    ASSERT_TRUE(next.tutorial.IsNotEnded());
    EXPECT_FALSE(next.Asks());
    next.stats.StarsLevel.Set(3);
    EXPECT_TRUE(next.Asks());
}

} // namespace
