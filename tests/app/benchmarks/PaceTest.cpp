/*
 * Plays three games for each kind of player, with 1, 2 and 3 as the second argument, and holds the
 * mean of their milestones against the time allowed.
 */
#include "app/benchmarks/Pace.h"

#include <gtest/gtest.h>

struct PaceTest : testing::TestWithParam<Pace::Player> {};

// Who buys what pays is never bored and never done too soon.
TEST_P(PaceTest, ASensiblePlayerReachesEachMilestoneInTime) {
    const Pace::Played played =
        Pace::Mean({Pace::Play(GetParam(), 1), Pace::Play(GetParam(), 2), Pace::Play(GetParam(), 3)});
    for (const Pace::Milestone& milestone : played.milestones)
        EXPECT_TRUE(milestone.IsInTime()) << Pace::Describe(milestone);
    // The limit for the slowest quest is asked of the typical player alone.
    if (GetParam() == Pace::Player::Typical) {
        EXPECT_FALSE(played.HasSlowQuest()) << played.SlowestQuest() << " minutes";
    }
}
INSTANTIATE_TEST_SUITE_P(Players, PaceTest, testing::Values(Pace::Player::WithoutAds, Pace::Player::Typical));
