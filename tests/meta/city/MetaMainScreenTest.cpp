#include "meta/city/MetaMainScreen.h"

#include "engine/world/camera/Camera.h"
#include "meta/VisitedStreet.h"
#include "meta/research/ResearchScreen.h"
#include "meta/road/window/IdleCurrencyPopup.h"
#include "view/tapping/MouseClickableObject.h"
#include "view/tapping/MouseClickableRaycaster.h"

namespace {

struct MetaMainScreenTest : VisitedStreet {
    MetaMainScreen& city = Window<MetaMainScreen>();

    MetaMainScreenTest() {
        Window<IdleRunningScreen>().CloseByButton();
        park.Run(1);
    }
    void Tap(const Component& thing) const {
        const Vec2 at = city._raycaster->_camera->WorldToScreen(thing.Owner().Position());
        city._raycaster->CastDown(at);
        city._raycaster->CastUp(at);
    }
};

TEST_F(MetaMainScreenTest, ATapOnTheBucketOpensItAndStartsNoRun) {
    ASSERT_TRUE(city.IsOpened.Get());
    Tap(*city._bucket);
    park.Run(1);
    EXPECT_TRUE(Window<IdleCurrencyPopup>().IsOpened.Get());
    EXPECT_FALSE(Window<IdleRunningScreen>().IsOpened.Get());
}

TEST_F(MetaMainScreenTest, ATappedBuildingJumpsBeforeItsWindowCoversIt) {
    const Reactive<bool>& isCovered = Window<ResearchScreen>().IsOpened;
    Tap(*city._researchBuildingData.Building);
    park.Run(0.15);
    EXPECT_FALSE(isCovered.Get());
    park.Run(0.15);
    EXPECT_TRUE(isCovered.Get());
}

TEST_F(MetaMainScreenTest, WhoLeavesWhileABuildingJumpsIsNotLedThere) {
    Tap(*city._researchBuildingData.Building);
    city._exitButton->Click();
    park.Run(0.3);
    EXPECT_FALSE(Window<ResearchScreen>().IsOpened.Get());
}

} // namespace
