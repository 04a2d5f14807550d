#include "candyshop/difficulty/CandyShopDifficulty.h"

#include <gtest/gtest.h>

#include "candyshop/CandyShopPark.h"

TEST(CandyShopDifficultyTest, IsChosenForAnEventAndRemembersWhatWasFinished) {
    CandyShopPark park;
    auto& difficulty = park.The<CandyShopDifficulty>();
    EXPECT_EQ(park.Prefs().GetString("CandyShopDifficulty"),
              R"({"DifficultyData":[{"_difficulty":0,"_completed":false},{"_difficulty":1,"_completed":false}],)"
              R"("CurrentDifficulty":-1})");
    difficulty.SaveEventCompletion(); // of none
    EXPECT_FALSE(difficulty.WasAnyCompleted());

    park.Begin(Difficulty::Hard);
    EXPECT_EQ(difficulty.CurrentDifficulty(), Difficulty::Hard);
    EXPECT_EQ(GetDifficultyExternally(park.Prefs()), Difficulty::Hard);
    difficulty.SaveEventCompletion();
    park.Force(ChallengeEventState::Inactive);
    EXPECT_EQ(difficulty.CurrentDifficulty(), Difficulty::None);
    EXPECT_TRUE(difficulty.WasAnyCompleted());
    EXPECT_EQ(park.Prefs().GetString("CandyShopDifficulty"),
              R"({"DifficultyData":[{"_difficulty":0,"_completed":false},{"_difficulty":1,"_completed":true}],)"
              R"("CurrentDifficulty":-1})");
}
