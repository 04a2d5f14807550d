/*
 * Checks that a guest cheers exactly once as soon as the level is completed; the stars are
 * initialized and given time first, so that only the completion itself is counted.
 */
#include "progression/feast/SLastStarFeast.h"

#include <gtest/gtest.h>

#include "park/speech/EmojiOwnerInfo.h"
#include "support/TestPark.h"

namespace {

struct SLastStarFeastTest : testing::Test, TestPark {};

TEST_F(SLastStarFeastTest, BeginsAtOnce) {
    stats.VisitorAmount.Set(1);
    Build({.type = StationType::Reception});
    Open();
    const VisitorInfo& guest = AwaitVisitor();
    game->StarsAmountInitialized.Set(true);
    Pass(0.1);
    int cheers = 0;
    guest.HappySlideEmojiInfo->ShowEmoji.Subscribe([&](EmojiType) { ++cheers; }).ForGood();
    game->LevelCompleted.Set(true);
    Pass(0.1);
    EXPECT_EQ(cheers, 1);
}

} // namespace
