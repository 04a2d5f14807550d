#include "meta/city/MetaMainScreen.h"

#include "engine/world/camera/Camera.h"
#include "meta/VisitedStreet.h"
#include "meta/road/window/IdleCurrencyPopup.h"
#include "view/tapping/MouseClickableObject.h"
#include "view/tapping/MouseClickableRaycaster.h"

namespace {

struct MetaMainScreenTest : VisitedStreet {};

TEST_F(MetaMainScreenTest, ATapOnTheBucketOpensItAndStartsNoRun) {
    Window<IdleRunningScreen>().CloseByButton();
    park.Run(1);
    auto& city = Window<MetaMainScreen>();
    ASSERT_TRUE(city.IsOpened.Get());
    const Vec2 bucket = city._raycaster->_camera->WorldToScreen(city._bucket->Owner().Position());
    city._raycaster->CastDown(bucket);
    city._raycaster->CastUp(bucket);
    park.Run(1);
    EXPECT_TRUE(Window<IdleCurrencyPopup>().IsOpened.Get());
    EXPECT_FALSE(Window<IdleRunningScreen>().IsOpened.Get());
}

} // namespace
