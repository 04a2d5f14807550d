#include "app/Pace.h"

#include <gtest/gtest.h>

struct PaceTest : testing::TestWithParam<Pace::Player> {};

// Who buys what pays is never bored and never done too soon.
TEST_P(PaceTest, ASensiblePlayerReachesEachMilestoneInTime) {
    for (const Pace::Milestone& milestone : Pace::Play(GetParam(), 1))
        EXPECT_TRUE(milestone.IsInTime()) << Pace::Describe(milestone);
}
INSTANTIATE_TEST_SUITE_P(Players, PaceTest, testing::Values(Pace::Player::WithoutAds, Pace::Player::Typical));
