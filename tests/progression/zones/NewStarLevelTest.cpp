#include <gtest/gtest.h>

#include "engine/widgets/Button.h"
#include "park/buildings/BuildingComponent.h"
#include "park/levels/Level.h"
#include "park/levels/LevelProgression.h"
#include "progression/zones/NewStarLevelEventController.h"
#include "support/TestPark.h"
#include "ui/base/MUI.h"
#include "ui/queue/QueuedEventsController.h"

namespace {

struct NewStarLevelTest : testing::Test, TestPark {
    ZoneUnlockedScreen& screen = scene->container.Get<MUI>().GetWindow<ZoneUnlockedScreen>();

    void OpenWithZones(int count) {
        LevelProgression& progression = level->Owner().AddChild("Progression").Add<LevelProgression>();
        level->_levelProgression = progression;
        BuildingInfo& bar = Build({.type = StationType::Bar});
        for (int i = 0; i < count; ++i) {
            auto& zone = progression._buildingUnlockDatas.emplace_back();
            zone.MaxLevel = 25 + i;
            zone.Icon = "bar/Juice";
            zone.ZoneName = "Beach";
            zone.LevelProgressionBuildingInfos = {bar.Owner().Add<LevelProgressionBuildingInfo>()};
            progression._levelStarsDatas.push_back({i});
        }
        Open();
        scene->container.Get<NewStarLevelEventController>().Subscribe();
        const auto& queue = scene->container.Get<QueuedEventsController>();
        Until([&] { return Now() > 0.1 && !queue.HasCurrentEvent(); }); // the player was greeted
    }
    bool IsShown() const { return screen.IsOpened.Get(); }
};

TEST_F(NewStarLevelTest, EachIsShownInTurnAndPaysOnce) {
    OpenWithZones(3);
    stats.Money.Set(0);
    stats.StarsLevel.Set(1);
    stats.StarsLevel.Set(2);
    const double reward = level->LevelProgression()->GetZoneReward(1);
    for (int shown = 1; shown <= 2; ++shown) {
        ASSERT_GE(Until([&] { return IsShown() && screen._closeButton->IsUsable(); }, 10), 0) << shown;
        screen._closeButton->Click();
        screen._closeButton->Click(); // a hasty finger
        ASSERT_GE(Until([&] { return !IsShown(); }, 3), 0);
    }
    Pass(5);
    EXPECT_FALSE(IsShown());
    EXPECT_NEAR(stats.Money.Get(), 2 * reward, reward / 10); // guests may pay meanwhile
}

TEST_F(NewStarLevelTest, RewardLeftBehindIsOfferedAtTheNextStart) {
    OpenWithZones(3);
    auto& controller = scene->container.Get<NewStarLevelEventController>();
    stats.StarsLevel.Set(1);
    ASSERT_GE(Until([&] { return IsShown() && screen._closeButton->IsUsable(); }, 10), 0);
    controller.Subscribe(); // as the next start does: nothing was taken yet
    for (int shown = 1; shown <= 2; ++shown) {
        ASSERT_GE(Until([&] { return IsShown() && screen._closeButton->IsUsable(); }, 10), 0) << shown;
        screen._closeButton->Click();
        ASSERT_GE(Until([&] { return !IsShown(); }, 3), 0);
    }
    controller.Subscribe(); // now it was
    Pass(5);
    EXPECT_FALSE(IsShown());
}

} // namespace
