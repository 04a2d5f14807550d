/*
 * Checks how progress in the bay is measured and how long it is kept. The share that is built
 * comes from the saved record of levels, which the fixture writes directly instead of playing.
 * Within one event, start date and completion last from visit to visit; once it is inactive,
 * records, difficulty and the completed mark are gone.
 */
#include "candyshop/progress/CandyShopProgress.h"

#include <gtest/gtest.h>

#include "candyshop/CandyShopPark.h"
#include "candyshop/window/CandyShopUIMediator.h"
#include "config/GameConfig.h"
#include "events/screen/OpenEventButton.h"
#include "park/saving/LevelRecords.h"
#include "saves/Records.h"

namespace {

struct CandyShopProgressTest : testing::Test, CandyShopPark {
    using TestPark::Run;
    CandyShopProgress& progress = The<CandyShopProgress>();
    // Gives the first stations of the sequence the level and leaves the others as they start. The
    // whole record is replaced, so a second call doesn't add to the first.
    void Build(int stations, int level) {
        SlowlyChangingLevelStatsJson bay;
        bay.AddMissingStations();
        for (const StationType type : Get<GameConfig>()._eventConfig._stationSequence)
            if (stations-- > 0) bay.UpgradedStationStats.at(type)->UpgradedLevelNumber.Set(level);
        SaveRecord(Prefs(), SlowlyChangingLevelStatsJson::Key(AdditionalLevelKeyType::Event), bay);
    }
};

TEST_F(CandyShopProgressTest, TellsHowMuchOfTheBayIsBuilt) {
    Begin(Difficulty::Normal);
    EXPECT_EQ(progress.GetPassingPercent(), 0) << "never been there";
    Build(1, 1000);
    // One of twelve stations at its full level is a twelfth of the bay, about 8.33 percent.
    EXPECT_NEAR(progress.GetPassingPercent(), 100.f / 12, 0.01);
    Build(12, 1000);
    EXPECT_EQ(progress.GetPassingPercent(), 100);
}

TEST_F(CandyShopProgressTest, NothingOfAnEventIsLeftForTheNext) {
    Begin(Difficulty::Hard);
    EXPECT_EQ(Prefs().GetInt("CandyEventCount"), 1);
    const std::string first = progress.EventStartDate();
    progress.SaveEnterOnEvent();
    // The time between entering and completing is what counts as passing time, hence the 10
    // expected below.
    Run(10);
    progress.SaveEventCompletion();
    EXPECT_NEAR(progress.GetPassingTime(), 10, 1);
    Build(3, 20);
    // Beginning again without an inactive state in between continues the same event, so date and
    // completion stay.
    Begin(Difficulty::Hard); // another visit
    EXPECT_EQ(progress.EventStartDate(), first);
    EXPECT_TRUE(progress.EventCompletedReactive().Get());
    const Object& completed = *The<CandyShopUIMediator>().Button()._completedView;
    EXPECT_TRUE(completed.IsActiveItself()) << "on the main screen";

    Force(ChallengeEventState::Inactive);
    for (const char* key : {"CandyShopMainProgress", "SlowlyChangingDataKey_Event", "FastChangingDataKey_Event"})
        EXPECT_FALSE(Prefs().HasKey(key)) << key;
    EXPECT_EQ(The<CandyShopDifficulty>().CurrentDifficulty(), Difficulty::None);
    // The button has to drop its completed look already here, before the next event begins.
    Force(ChallengeEventState::StartingSoon);
    EXPECT_FALSE(completed.IsActiveItself()) << "it counts down to the next one";
    Begin(Difficulty::Normal);
    EXPECT_FALSE(progress.EventCompletedReactive().Get());
    EXPECT_FALSE(completed.IsActiveItself());
    EXPECT_EQ(progress.GetPassingTime(), 0);
    EXPECT_NE(progress.EventStartDate(), first);
    EXPECT_EQ(Prefs().GetInt("CandyEventCount"), 2);
}

} // namespace
