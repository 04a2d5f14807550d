#include "tutorials/park/IncomeBoosterTutorial.h"

#include "economy/boost/IncomeBoostOffer.h"
#include "economy/boost/IncomeOfferButton.h"
#include "monetisation/ads/BoostOfferRewardedButton.h"
#include "park/screen/GameScreen.h"
#include "park/screen/ScreenButton.h"
#include "support/TestPark.h"
#include "ui/base/MUI.h"
#include "ui/fade/FadeScreen.h"

struct IncomeBoosterTutorialTest : testing::Test, TestPark {};

TEST_F(IncomeBoosterTutorialTest, WhoLeftBeforeTheLightGetsTheFreeBoostTheNextTime) {
    Get<IncomeBoostOffer>().SetShown();
    Build({.type = StationType::Reception, .level = 5});
    Build({.type = StationType::Slide, .level = 10});
    Open();
    const MUI& ui = scene->container.Get<MUI>();
    ASSERT_GE(Until([&] { return ui.GetWindow<FadeScreen>().IsOpened.Get(); }, 5), 0);
    Pass(1);
    ui.GetWindow<GameScreen>().Button("Boost").Click();
    EXPECT_GT(Get<IncomeBoostOffer>().TimeRemaining(), 0) << "without an ad";
}
