#include <gtest/gtest.h>

#include "app/SensiblePlayer.h"
#include "core/stats/GameStats.h"
#include "core/stats/LevelStats.h"
#include "meta/StreetPark.h"
#include "meta/running/IdleRunningProgress.h"

namespace {

struct StreetLessonsTest : StreetPark {
    // As somebody who does what the lights and arrows say: a lesson that locks a way too many holds him for ever.
    void PlayUntilEnded(const std::vector<const char*>& lessons) {
        SensiblePlayer player(*park.game);
        for (const char* lesson : lessons) {
            for (int seconds = 0; !Get<PrefsManager>().HasKey(lesson); ++seconds) {
                ASSERT_LT(seconds, 1800) << lesson;
                Get<LevelStats>().Money.Set(1e30);
                for (int i = 0; i < Clock::StepsPerSecond; ++i) {
                    park.game->Step();
                    player.Step();
                }
            }
        }
    }
};

TEST_F(StreetLessonsTest, LeadFromTheFirstRunToTheDeck) {
    PlayUntilEnded({"IdleRunningTutorial_IsEnded", "BossFightTutorial_IsEnded", "ResearchCenterTutorial_IsEnded",
                    "MetaInventoryTutorial_IsEnded"});
    EXPECT_EQ(Get<IdleRunningProgress>().CurrentLevel().Get(), 1);
}

// The Big Fish's book is spent, or was never paid.
TEST_F(StreetLessonsTest, TheThinkTankIsShownWithoutABook) {
    for (const char* lesson : {"IdleRunningTutorial_IsEnded", "BossFightTutorial_IsEnded"})
        Get<PrefsManager>().SetInt(lesson, 1);
    Get<IdleRunningProgress>().IncreaseLevel();
    ASSERT_EQ(Get<GameStats>().BusinessBooks.Get(), 0);
    PlayUntilEnded({"ResearchCenterTutorial_IsEnded", "MetaInventoryTutorial_IsEnded"});
}

} // namespace
