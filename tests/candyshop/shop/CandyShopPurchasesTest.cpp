/*
 * Unlocks a sweet while a window holds back its building, and checks that the report already names
 * level 1 although the building itself is still at 0.
 */
#include <gtest/gtest.h>

#include "candyshop/SweetBay.h"
#include "park/buildings/BuildingComponent.h"
#include "park/buildings/buying/BuildingPurchases.h"
#include "park/stations/BuildingInfo.h"
#include "settings/SettingsPopup.h"
#include "support/LogLines.h"
#include "ui/base/MUI.h"

TEST(CandyShopPurchasesTest, ASweetIsReportedWithItsFirstLevelAlsoWhileItWaitsToBeBuilt) {
    SweetBay bay;
    bay.GoThere();
    bay.Stats().Money.Set(1e9);
    bay.Get<MUI>().ShowWindowByFade<SettingsPopup>(); // it is built once this has closed
    bay.Pass(0.5);
    // Listening begins just before the unlocking, and at debug level, so earlier lines can't
    // satisfy the check.
    const LogLines log(spdlog::level::debug);
    auto& bears = *bay.Get<MGame>().LevelNow().Buildings.at(StationType::SweetBear)->BuildingComponent;
    EXPECT_TRUE(bay.Get<BuildingPurchases>().Unlock(bears));
    EXPECT_EQ(bears.CurrentLvl(), 0);
    bay.Pass(0.1);
    EXPECT_TRUE(log.Has("candy_shop_station_upgraded upgrade_level=1 station_name=SweetBear")) << log.Text();
}
