/*
 * Checks a leaderboard of a hundred rivals and the player, where rivals advance with the clock and
 * the player with the quests. The tests save an active event of three days, begin it, set the
 * quests and then move the clock to see how the sorted rows change.
 */
#include "events/rivals/MFakeLeaderBoard.h"

#include <gtest/gtest.h>

#include <algorithm>

#include "engine/content/Templates.h"
#include "events/challenge/ChallengePark.h"

namespace {

struct MFakeLeaderBoardTest : testing::Test, ChallengePark {
    using TestPark::Run;
    // The name has to be among the rows. The reference is into them, so with a temporary list it
    // holds only to the end of that expression.
    const LeaderBoardRow& Find(const std::vector<LeaderBoardRow>& rows, const std::string& name) {
        return *std::ranges::find(rows, name, &LeaderBoardRow::name);
    }
};

TEST_F(MFakeLeaderBoardTest, RivalsGetOnByTheClockAndThePlayerByTheQuests) {
    SetClock("2025-03-18 00:00");
    SaveActive("2025-03-18 00:00", "2025-03-21 00:00");
    Begin("2025-03-18 00:00");
    const auto& quests = event.CurrentQuests();
    for (const auto& quest : quests) Do(*quest, 0); // this park is too small for some of them
    Do(*quests[0], 0.5);
    Do(*quests[1], 1);
    Do(*quests[2], 1.5);
    const std::vector<LeaderBoardRow> first = event.Rivals().SortedRows();
    ASSERT_EQ(first.size(), 101u);
    EXPECT_TRUE(first.front().isPlayer);
    EXPECT_FLOAT_EQ(first.front().percent, 25);

    FakeLeaderBoardConfig config;
    scene->container.Get<Templates>().ReadInto(config, "config/rivals/Challenge");
    // Row 0 is the player, so row 11 is the rival with ten of a hundred before him: the curve is
    // read at 10 / 100. 259200 seconds are the event's three days.
    EXPECT_NEAR(first[11].passingTime, 259200 / config._randomCoefficientCurve.At(0.1f), 1) << "of a hundred rivals";

    const LeaderBoardRow rival = first[30]; // all at 0: the quickest come first
    ASSERT_LT(rival.passingTime, 259200);
    // Progress is even, so half the passing time makes 50 percent. The second shift adds a second,
    // lest rounding leave him just short of 100.
    process->clock.Shift(std::chrono::seconds(std::lround(rival.passingTime / 2)));
    EXPECT_NEAR(Find(event.Rivals().SortedRows(), rival.name).percent, 50, 0.01);
    process->clock.Shift(std::chrono::seconds(std::lround(rival.passingTime / 2) + 1));
    const std::vector<LeaderBoardRow> later = event.Rivals().SortedRows();
    // He was behind the player and 29 rivals; now he has passed the player's 25 percent, so row 30
    // becomes row 29.
    EXPECT_EQ(later[29].name, rival.name) << "those who were done sooner are ahead";
    EXPECT_EQ(later[29].percent, 100);
    // These rivals need longer than the event lasts and can't finish in it.
    EXPECT_GT(std::ranges::count_if(later, [](const auto& row) { return row.passingTime > 259200; }), 20);
}

TEST_F(MFakeLeaderBoardTest, ThePlaceAtTheEndDoesNotDependOnWhenThePlayerComesBack) {
    SaveActive("2025-03-18 00:00", "2025-03-21 00:00");
    Begin("2025-03-19 00:00"); // a day late, so that rivals could go on for another one
    int left = 6;
    // The first six quests are done and the others stay at 0, which puts the player somewhere in
    // the middle.
    for (const auto& quest : event.CurrentQuests()) Do(*quest, left-- > 0 ? 1 : 0);
    SetClock("2025-03-21 00:00");
    const int place = event.Rivals().PlaceOfPlayer();
    EXPECT_LT(place, 101) << "somebody is behind, and could pass";
    for (const char* back : {"2025-03-21 18:00", "2025-03-23 12:00"}) {
        SetClock(back);
        EXPECT_EQ(event.Rivals().PlaceOfPlayer(), place) << back;
    }
}

} // namespace
