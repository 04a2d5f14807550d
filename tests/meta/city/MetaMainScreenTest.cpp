#include "meta/city/MetaMainScreen.h"

#include "analytics/MAnalytics.h"
#include "engine/world/camera/Camera.h"
#include "meta/VisitedStreet.h"
#include "meta/city/MetaController.h"
#include "meta/research/MetaLootBoxScreen.h"
#include "meta/research/ResearchScreen.h"
#include "meta/running/IdleCurrencyController.h"
#include "monetisation/shop/window/ShopWindow.h"
#include "rewards/meta/MetaRewards.h"
#include "support/Reports.h"
#include "view/tapping/MouseClickableObject.h"
#include "view/tapping/MouseClickableRaycaster.h"

namespace {

struct MetaMainScreenTest : VisitedStreet {
    MetaMainScreen& city = Window<MetaMainScreen>();

    MetaMainScreenTest() {
        Window<IdleRunningScreen>().CloseByButton();
        park.Run(1);
    }
};

TEST_F(MetaMainScreenTest, TheBankIsMarkedWhileTheBucketIsFull) {
    const Object& mark = *city._bankBuildingData.notifier;
    EXPECT_FALSE(mark.IsActive());
    auto& bucket = Get<IdleCurrencyController>();
    bucket.AddCurrencyByElapsedTime(1e6);
    EXPECT_TRUE(mark.IsActive());
    bucket.CollectAllIdleCurrency(InvestCoinSource::popup_closing);
    EXPECT_FALSE(mark.IsActive());
}

TEST_F(MetaMainScreenTest, ATappedBuildingOpensAtOnce) {
    const Vec2 at = city._raycaster->_camera->WorldToScreen(city._researchBuildingData.Building->Owner().Position());
    city._raycaster->CastDown(at, std::make_shared<PressedInPark>());
    city._raycaster->CastUp(at);
    EXPECT_TRUE(Window<ResearchScreen>().IsOpened.Get());
}

// A lesson may wait for that.
TEST_F(MetaMainScreenTest, WhoHasLeftTheThinkTankSeesTheCity) {
    int seen = 0;
    const Subscription looking = Street().Get<MetaController>().MetaEnabled.Subscribe([&seen] { ++seen; });
    const auto leaves = [this] {
        city.ResearchClicked.Raise();
        park.Run(0.5);
        Window<ResearchScreen>().CloseByFade();
    };
    leaves();
    EXPECT_FALSE(city.IsOpened.Get());
    EXPECT_EQ(seen, 0) << "it is still there";
    park.Run(0.5);
    EXPECT_TRUE(city.IsOpened.Get());
    EXPECT_EQ(seen, 1);
    leaves();
    city.InvestorClicked.Raise(); // a hasty finger
    park.Run(0.5);
    EXPECT_EQ(seen, 1);
    EXPECT_FALSE(city.IsOpened.Get());
}

TEST_F(MetaMainScreenTest, ThePlusInTheThinkTankLeadsToTheShopAndThenBackIntoTheCity) {
    int seen = 0;
    const Subscription looking = Street().Get<MetaController>().MetaEnabled.Subscribe([&seen] { ++seen; });
    city.ResearchClicked.Raise();
    park.Run(0.5);
    Window<ResearchScreen>().Owner().FindPath("Gems/More")->Find<Button>()->Click();
    park.Run(1);
    auto& shop = Window<ShopWindow>();
    ASSERT_TRUE(shop.IsOpened.Get());
    EXPECT_FALSE(city.IsOpened.Get());
    EXPECT_EQ(seen, 0);
    shop.CloseByFade();
    park.Run(1);
    EXPECT_TRUE(city.IsOpened.Get());
    EXPECT_EQ(seen, 1);
}

TEST_F(MetaMainScreenTest, AnIdeaThatIsFoundWhileTheThinkTankClosesIsSeenFirst) {
    Get<GameStats>().BusinessBooks.Set(10);
    city.ResearchClicked.Raise();
    park.Run(0.5);
    Window<ResearchScreen>().Owner().FindNamed("Books")->Find<Button>()->Click();
    Window<ResearchScreen>().CloseByFade();
    park.Run(1);
    auto& found = Window<MetaLootBoxScreen>();
    ASSERT_TRUE(found.IsOpened.Get());
    EXPECT_FALSE(city.IsOpened.Get());
    found.CloseByFade();
    park.Run(1);
    EXPECT_TRUE(city.IsOpened.Get());
}

TEST_F(MetaMainScreenTest, TheStudioHearsHowLongThePlayerIsThere) {
    TakeReports(Get<MAnalytics>());
    city.Close();
    city.Open();
    const auto told = TakeReports(Get<MAnalytics>());
    ASSERT_EQ(told.size(), 2u);
    EXPECT_TRUE(told.front().starts_with("window_closed MetaMainScreen"));
    EXPECT_EQ(told.back(), "window_opened MetaMainScreen -1");
}

} // namespace
