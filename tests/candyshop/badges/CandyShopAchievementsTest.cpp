/*
 * Plays two events in one park and grants badges on changing difficulties. A badge competes only
 * with those of its own event and difficulty: a higher tier takes the place of the lower one, a
 * lower tier is dropped, and an equal one is kept beside the first.
 */
#include "candyshop/badges/CandyShopAchievements.h"

#include <gmock/gmock.h>

#include "candyshop/CandyShopPark.h"

using enum AchievementTier;
using testing::ElementsAre;

namespace {

struct CandyShopAchievementsTest : testing::Test, CandyShopPark {
    using TestPark::Run;
    CandyShopAchievements& badges = The<CandyShopAchievements>();
    std::vector<std::string> All() const {
        std::vector<std::string> all;
        for (const AchievementData& badge : badges.AchievementList())
            all.push_back(std::string(boost::describe::enum_to_string(badge._tier, "")) + ' ' +
                          boost::describe::enum_to_string(badge._difficulty, ""));
        return all;
    }
};

TEST_F(CandyShopAchievementsTest, OfEachEventAndWayTheBestStays) {
    Begin(Difficulty::Normal);
    for (const AchievementTier tier : {Bronze, Silver, Gold}) badges.GrantAchievement(tier);
    EXPECT_THAT(All(), ElementsAre("Gold Normal"));
    ASSERT_TRUE(badges.HaveNewAchievements().Get());
    // The mark has to be cleared here, otherwise the check after the refused Silver could not tell
    // an old mark from a new one.
    badges.MarkAchievementAsSeen();
    badges.GrantAchievement(Silver); // less than the player has
    EXPECT_THAT(All(), ElementsAre("Gold Normal"));
    EXPECT_FALSE(badges.HaveNewAchievements().Get());

    The<CandyShopDifficulty>().SetDifficulty(Difficulty::Hard);
    badges.GrantAchievement(Bronze);
    EXPECT_THAT(All(), ElementsAre("Gold Normal", "Bronze Hard"));
    EXPECT_TRUE(badges.HasOneOfThisEvent());

    Force(ChallengeEventState::Inactive);
    Run(1.1);
    Begin(Difficulty::Normal); // the next event
    EXPECT_FALSE(badges.HasOneOfThisEvent());
    badges.GrantAchievement(Bronze);
    badges.GrantAchievement(Bronze); // two are two
    EXPECT_THAT(All(), ElementsAre("Gold Normal", "Bronze Hard", "Bronze Normal", "Bronze Normal"));
    // Searching backwards from position 0 can match only at the very start, so a result of 0 means
    // that the save begins with the gold badge. Whatever follows the level type is left open.
    EXPECT_EQ(
        Prefs().GetString("CandyShopAchievements").rfind(R"({"List":[{"_tier":3,"_difficulty":0,"_levelType":1,)", 0),
        0u);
}

} // namespace
