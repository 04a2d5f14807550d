/*
 * Tests what a level opens as play goes on: spots as a building gains levels, and zones as its
 * stars add up. Each test puts buildings into the test park first, then opens it and lets a moment
 * pass, since the state is worked out from what is there at opening. Saved values that matter must
 * therefore be written before that as well. Afterwards the tests upgrade buildings or raise events
 * and read the shared statistics.
 */
#include "park/levels/Level.h"

#include <gtest/gtest.h>

#include "park/buildings/BuildingComponent.h"
#include "park/levels/LevelProgression.h"
#include "saves/PrefKeys.h"
#include "support/TestPark.h"
#include "view/appearing/ObjectAnimator.h"

namespace {

struct LevelTest : testing::Test, TestPark {
    // A building at each of these levels, each in a zone of its own.
    LevelProgression& OpenWithZones(const std::vector<int>& levels) {
        // Takes at most four levels, as the lists of types, tops and stars have four entries. The
        // progression has to be set on the level before it opens, or the level would start without
        // zones.
        LevelProgression& progression = level->Owner().AddChild("Progression").Add<LevelProgression>();
        level->_levelProgression = progression;
        const StationType types[] = {StationType::Reception, StationType::Slide, StationType::Bar, StationType::Yoga};
        const int tops[] = {25, 50, 75, 100}, stars[] = {0, 5, 12, 20};
        for (std::size_t i = 0; i < levels.size(); ++i) {
            BuildingInfo& building = Build({.type = types[i], .level = levels[i], .spots = 4});
            auto& zone = progression._buildingUnlockDatas.emplace_back();
            // The i-th zone gets the i-th top level and threshold: the third, with the bar, allows
            // level 75 and opens at 12 stars.
            zone.MaxLevel = tops[i];
            zone.Icon.name = "bar/Juice";
            zone.ZoneName = "Beach";
            zone.LevelProgressionBuildingInfos = {building.Owner().Add<LevelProgressionBuildingInfo>()};
            progression._levelStarsDatas.push_back({stars[i]});
        }
        Open();
        Pass(0.1);
        return progression;
    }
};

// Level 60 has three spots open and 99 still three; the upgrade to 100 opens the fourth. The bar
// is built with five so that one is left over to show that level 101 opens nothing more.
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
    // Level 0 stands for a building not bought yet. Unlocking takes it to level 1, and the second
    // that passes gives it time to become active.
    bar.BuildingComponent->Unlock();
    Pass(1);
    EXPECT_EQ(bar.BuildingComponent->CurrentLvl(), 1);
    EXPECT_TRUE(bar.IsActive.Get());
}

TEST_F(LevelTest, ASpotThatOpensInPlayAppearsPieceByPiece) {
    // Filled by the lambda below, which holds it by reference, with one stool for each spot.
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
    // At level 9 one spot is open, and the single upgrade to 10 opens the second. That spot counts
    // as unlocked at once, while its stool stays hidden until the animation brings it in.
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
    // Levels 10, 25, 100 and 0 bring 1, 2, 5 and 0 stars. The sum of 8 has passed the threshold of
    // 5 but not 12, hence stars level 1 and a top level of 50.
    LevelProgression& progression = OpenWithZones({10, 25, 100, 0});
    EXPECT_EQ(game->LevelStarsAmount.Get(), 1 + 2 + 5);
    EXPECT_EQ(stats.StarsLevel.Get(), 1);
    EXPECT_EQ(stats.BuildingMaxLevel.Get(), 50);

    stats.Station(StationType::Slide).UpgradedLevelNumber.Set(100);
    stats.Station(StationType::Yoga).UpgradedLevelNumber.Set(50);
    BuildingComponent& yoga = *level->Buildings.at(StationType::Yoga)->BuildingComponent;
    // The levels above were written straight into the statistics, so the event has to be raised by
    // hand to have the stars counted again. They are now 1 + 5 + 5 + 3 = 14, past 12 but short of
    // 20.
    yoga.EventStarReceived.Raise();
    EXPECT_EQ(game->LevelStarsAmount.Get(), 14);
    EXPECT_EQ(stats.StarsLevel.Get(), 2);
    EXPECT_EQ(stats.BuildingMaxLevel.Get(), 75);
    EXPECT_TRUE(level->Buildings.at(StationType::Bar)->BigUnlocked.Get());
    EXPECT_FALSE(yoga.BuildingInfo->BigUnlocked.Get());
    EXPECT_EQ(progression._buildingUnlockDatas[3].LevelProgressionBuildingInfos[0]->Label.Get(), "4");
}

// Content may ask for more stars than it did when the player earned them.
TEST_F(LevelTest, AZoneThatIsOpenStaysOpen) {
    Prefs().SetInt(PrefKeys::RewardedStarsLevel, 2);
    // Five stars alone would reach only stars level 1; the saved 2 wins and keeps the bar's zone
    // open, though its threshold is 12.
    const LevelProgression& progression = OpenWithZones({10, 25, 25, 0}); // 5 stars
    EXPECT_EQ(stats.StarsLevel.Get(), 2);
    EXPECT_TRUE(level->Buildings.at(StationType::Bar)->BigUnlocked.Get());
    EXPECT_EQ(progression.GetStarsPreviousLevel(), 5) << "the bar goes on from the stars that are there";
    EXPECT_EQ(progression.GetStarsNextLevel(), 20);
}

// The saved 3 must not count here: with buildings at 1, 1, 0 and 0 the park starts at its first
// zone.
TEST_F(LevelTest, ANewParkHasNoneOfTheLastOnesZones) {
    Prefs().SetInt(PrefKeys::RewardedStarsLevel, 3);
    OpenWithZones({1, 1, 0, 0});
    EXPECT_EQ(stats.StarsLevel.Get(), 0);
}

} // namespace
