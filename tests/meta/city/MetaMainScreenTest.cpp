#include "meta/city/MetaMainScreen.h"

#include "engine/world/camera/Camera.h"
#include "meta/VisitedStreet.h"
#include "meta/research/ResearchScreen.h"
#include "meta/running/IdleCurrencyController.h"
#include "rewards/meta/MetaRewards.h"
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

} // namespace
