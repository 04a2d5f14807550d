/*
 * Follows a bar from its purchase to the moment it stands at level 1. BuildBar puts up a reception
 * and a bar of level 0, opens the park, waits for a free event queue and counts EventUpgraded. The
 * tests then call Unlock, directly or through BuildingPurchases, and move time on with Pass.
 * Without looks the level rises at once, with looks it waits for the apply button, and after
 * quitting in between the saved record must hold level 1.
 */
#include <gtest/gtest.h>

#include "core/texts/DoubleConverter.h"
#include "engine/widgets/Button.h"
#include "park/buildings/BuildingComponent.h"
#include "park/buildings/buying/BuildingPurchases.h"
#include "park/saving/LevelRecords.h"
#include "park/skins/window/UIBuildingSkinsWindow.h"
#include "saves/Records.h"
#include "support/TestPark.h"
#include "ui/base/MUI.h"
#include "ui/queue/QueuedEventsController.h"
#include "view/appearing/ObjectAnimator.h"

namespace {

struct UnlockTest : testing::Test, TestPark {
    BuildingComponent* building = nullptr;
    int upgrades = 0;

    void BuildBar(bool hasLooks) {
        config._buildingsSkinsConfigs = {{StationType::Bar, "config/skins/Bar"}};
        Build({.type = StationType::Reception});
        const BuildingInfo& bar = Build({.type = StationType::Bar, .level = 0, .hasLooks = hasLooks});
        Open();
        // The lower bound of 0.1 s keeps the wait from ending on a queue that is still empty
        // because the greeting hasn't entered it. An event left over here would be mistaken for
        // that of the unlocking.
        Until([this] { return Now() > 0.1 && !Queue().HasCurrentEvent(); }); // the player was greeted
        building = bar.BuildingComponent;
        building->EventUpgraded.Subscribe([this] { ++upgrades; }).ForGood();
    }
    QueuedEventsController& Queue() { return scene->container.Get<QueuedEventsController>(); }
    UIBuildingSkinsWindow& Window() { return scene->container.Get<MUI>().GetWindow<UIBuildingSkinsWindow>(); }
};

TEST_F(UnlockTest, ABuildingWithOneLookStandsAtOnce) {
    BuildBar(false);
    building->Unlock();
    EXPECT_EQ(building->CurrentLvl(), 1);
    EXPECT_EQ(upgrades, 1);
    EXPECT_TRUE(Queue().HasCurrentEvent());
    // The level has already risen, but the event stays current for longer than 0.38 s and is gone
    // by 0.38 + 0.05 = 0.43 s.
    Pass(0.38);
    EXPECT_TRUE(Queue().HasCurrentEvent());
    Pass(0.05);
    EXPECT_FALSE(Queue().HasCurrentEvent());
}

TEST_F(UnlockTest, ALookIsChosenBeforeTheBuildingCounts) {
    BuildBar(true);
    auto& appearing = building->Owner().Add<ObjectAnimator>(); // 0.9 s until its last piece falls
    // Each interval counts from the piece before: 0 + 0.5 + 0.4 = 0.9 s.
    for (const float later : {0.f, 0.5f, 0.4f}) {
        auto piece = std::make_unique<ObjectAnimation::RotateWithBounce>();
        piece->_pivot = building->Owner();
        piece->JoinInterval = later;
        appearing._sequence.push_back(std::move(piece));
    }
    building->_unlockAnimator = appearing;

    building->Unlock();
    // The window opens between 1.13 s and 1.17 s, so about a quarter of a second after the last
    // piece at 0.9 s.
    Pass(1.13);
    EXPECT_FALSE(Window().IsOpened.Get());
    Pass(0.04);
    EXPECT_TRUE(Window().IsOpened.Get());
    Pass(5);
    EXPECT_EQ(building->CurrentLvl(), 0);
    Window()._applyButton->Click();
    EXPECT_EQ(building->CurrentLvl(), 1);
    EXPECT_EQ(upgrades, 1);
}

TEST_F(UnlockTest, WhoQuitsDuringTheChoiceHasPaidOnceAndFindsTheBuilding) {
    BuildBar(true);
    const double price = DoubleConverter::GetRightRounded(building->NextUpgradeCost());
    // The 7 on top of the price is what must be left in the saved money at the end, which shows
    // that the price was taken exactly once.
    stats.Money.Set(price + 7);
    const auto& purchases = scene->container.Get<BuildingPurchases>();
    EXPECT_TRUE(purchases.Unlock(*building));
    // Topped up to price + 7 again, so that the second refusal can't come from a lack of money.
    // The top-up is taken back afterwards.
    stats.Money.Set(stats.Money.Get() + price);
    EXPECT_FALSE(purchases.Unlock(*building)) << "it would be paid twice";
    stats.Money.Set(stats.Money.Get() - price);
    Pass(2);
    EXPECT_EQ(building->CurrentLvl(), 0);

    // Quitting comes while the level is still 0 and no look is chosen. After the new start the
    // record must hold level 1 with look 0.
    process->application.Quitting.Raise();
    Start();
    SlowlyChangingLevelStatsJson saved;
    FastChangingLevelStatsJson money;
    ASSERT_TRUE(LoadRecord(Prefs(), SlowlyChangingLevelStatsJson::Key(AdditionalLevelKeyType::Main), saved));
    ASSERT_TRUE(LoadRecord(Prefs(), FastChangingLevelStatsJson::Key(AdditionalLevelKeyType::Main), money));
    const UpgradedStationStat& bar = *saved.UpgradedStationStats.at(StationType::Bar);
    EXPECT_EQ(bar.UpgradedLevelNumber.Get(), 1);
    EXPECT_EQ(bar.SkinIndex.Get(), 0);
    EXPECT_EQ(money.Money, 7);
}

} // namespace
