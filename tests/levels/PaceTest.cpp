#include "app/Pace.h"

#include <gtest/gtest.h>

// Who buys what pays is never bored and never done too soon.
TEST(Pace, ASensiblePlayerReachesEachMilestoneInTime) {
    for (const Pace::Milestone& milestone : Pace::Play(1))
        EXPECT_TRUE(milestone.IsInTime()) << Pace::Describe(milestone);
}
