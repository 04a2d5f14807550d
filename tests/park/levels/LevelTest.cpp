#include "park/levels/Level.h"

#include <gtest/gtest.h>

#include "park/buildings/BuildingComponent.h"
#include "park/levels/LevelProgression.h"
#include "support/TestPark.h"
#include "view/appearing/ObjectAnimator.h"

namespace {

struct LevelTest : testing::Test, TestPark {};

TEST_F(LevelTest, SpotsOpenAsTheBuildingGrows) {
    Build({.type = StationType::Reception});
    const BuildingInfo& bar = Build({.type = StationType::Bar, .level = 60, .spots = 5});
    Open();
    Pass(0.1);
    EXPECT_EQ(bar.UnlockedStations(), 3);
    EXPECT_FALSE(bar.Stations[3]->Owner().IsActive());
    while (bar.BuildingComponent->CurrentLvl() < 99) bar.BuildingComponent->Upgrade();
    EXPECT_EQ(bar.UnlockedStations(), 3);
    bar.BuildingComponent->Upgrade();
    EXPECT_EQ(bar.UnlockedStations(), 4);
    bar.BuildingComponent->Upgrade();
    EXPECT_EQ(bar.UnlockedStations(), 4) << "there are only four stages";
}

TEST_F(LevelTest, ANewBuildingOpensItsFirstSpot) {
    Build({.type = StationType::Reception});
    const BuildingInfo& bar = Build({.type = StationType::Bar, .level = 0});
    Open();
    Pass(0.1);
    EXPECT_FALSE(bar.IsActive.Get());
    bar.BuildingComponent->Unlock();
    Pass(1);
    EXPECT_EQ(bar.BuildingComponent->CurrentLvl(), 1);
    EXPECT_TRUE(bar.IsActive.Get());
}

TEST_F(LevelTest, ASpotThatOpensInPlayAppearsPieceByPiece) {
    std::vector<Object*> stools;
    Build({.type = StationType::Reception});
    const auto addStool = [&](StationInfo& spot) {
        stools.push_back(&spot.Owner().AddChild("Stool"));
        auto fall = std::make_unique<ObjectAnimation::FallWithBounce>();
        fall->JoinInterval = 0.5f;
        fall->_pivot = *stools.back();
        auto& animator = spot.Owner().Add<ObjectAnimator>();
        animator._sequence.push_back(std::move(fall));
        spot.UnlockAnimator = animator;
    };
    const BuildingInfo& bar =
        Build({.type = StationType::Bar, .level = 9, .spots = 2, .hasLooks = true, .spot = addStool});
    Open();
    Pass(0.1);
    EXPECT_TRUE(stools[0]->IsActive()) << "it stood there already";
    bar.BuildingComponent->Upgrade();
    EXPECT_TRUE(bar.Stations[1]->IsUnlocked.Get());
    EXPECT_FALSE(stools[1]->IsActive());
    Pass(1.5);
    EXPECT_TRUE(stools[1]->IsActive());
}

TEST_F(LevelTest, StarsOpenZonesAndRaiseTheTopLevel) {
    LevelProgression& progression = level->Owner().AddChild("Progression").Add<LevelProgression>();
    level->_levelProgression = progression;
    const std::vector<std::pair<StationType, int>> buildings{
        {StationType::Reception, 10}, {StationType::Slide, 25}, {StationType::Bar, 100}, {StationType::Yoga, 0}};
    const int tops[] = {25, 50, 75, 100}, stars[] = {0, 5, 12, 20};
    for (std::size_t i = 0; i < buildings.size(); ++i) {
        BuildingInfo& building = Build({.type = buildings[i].first, .level = buildings[i].second, .spots = 4});
        auto& zone = progression._buildingUnlockDatas.emplace_back();
        zone.MaxLevel = tops[i];
        zone.LevelProgressionBuildingInfos = {building.Owner().Add<LevelProgressionBuildingInfo>()};
        progression._levelStarsDatas.push_back({stars[i]});
    }
    Open();
    Pass(0.1);
    EXPECT_EQ(game->LevelStarsAmount.Get(), 1 + 2 + 5);
    EXPECT_EQ(stats.StarsLevel.Get(), 1);
    EXPECT_EQ(stats.BuildingMaxLevel.Get(), 50);

    stats.Station(StationType::Slide).UpgradedLevelNumber.Set(100);
    stats.Station(StationType::Yoga).UpgradedLevelNumber.Set(50);
    BuildingComponent& yoga = *level->Buildings.at(StationType::Yoga)->BuildingComponent;
    yoga.EventStarReceived.Raise();
    EXPECT_EQ(game->LevelStarsAmount.Get(), 14);
    EXPECT_EQ(stats.StarsLevel.Get(), 2);
    EXPECT_EQ(stats.BuildingMaxLevel.Get(), 75);
    EXPECT_TRUE(level->Buildings.at(StationType::Bar)->BigUnlocked.Get());
    EXPECT_FALSE(yoga.BuildingInfo->BigUnlocked.Get());
    EXPECT_EQ(progression._buildingUnlockDatas[3].LevelProgressionBuildingInfos[0]->Label.Get(), "4");
}

} // namespace
