#include <gmock/gmock.h>

#include "candyshop/SweetBay.h"
#include "candyshop/progress/CandyShopProgress.h"
#include "config/GameConfig.h"
#include "park/saving/LevelRecords.h"
#include "saves/PrefKeys.h"

using enum AdditionalLevelKeyType;

namespace {
struct SweetBayVisitTest : testing::Test, SweetBay {
    double Money() { return Stats().Money.Get(); }
    ChallengeEventState State() { return Get<MCandyShopEvent>().Timer().CurrentEventState().Get(); }
};
} // namespace

TEST_F(SweetBayVisitTest, NobodyIsThereWithoutMoneyForTheFirstSweet) {
    ASSERT_EQ(State(), ChallengeEventState::Active);
    Stats().Money.Set(777);
    GoThere();
    EXPECT_NEAR(Money(), 20.1, 1e-9);
    EXPECT_TRUE(Get<CandyShopProgress>().HasStarted());
    Stats().Money.Set(5);
    GoHome();
    EXPECT_NEAR(Money(), 777, 1) << "the own park's money is its own";
    GoThere();
    EXPECT_NEAR(Money(), 20.1, 1e-9);
    Stats().Money.Set(50);
    GoHome();
    GoThere();
    EXPECT_NEAR(Money(), 50, 1e-9);
}

TEST_F(SweetBayVisitTest, OnHardAllCostsTwentyTimesAsMuch) {
    GoThere(Difficulty::Hard);
    EXPECT_NEAR(Money(), 400.1, 1e-9);
}

TEST_F(SweetBayVisitTest, WhoEndsTheGameThereGoesOnThere) {
    GoThere();
    Sweet(StationType::SweetBear).UpgradedLevelNumber.Set(3);
    Pass(0.1);
    Kill();
    Until([this] { return IsThere() && FindPark(); }, 10);
    EXPECT_EQ(Sweet(StationType::SweetBear).UpgradedLevelNumber.Get(), 3);
    GoHome();
    Kill();
    Pass(3);
    EXPECT_FALSE(IsThere());
}

// The week of the event after the next one has begun: nothing of the old one is left.
TEST_F(SweetBayVisitTest, TheNextEventBeginsAnew) {
    GoThere();
    Sweet(StationType::SweetBear).UpgradedLevelNumber.Set(3);
    const std::string before = Get<CandyShopProgress>().EventStartDate();
    Kill(std::chrono::days(14));
    Pass(3);
    EXPECT_FALSE(IsThere());
    EXPECT_EQ(State(), ChallengeEventState::Active);
    EXPECT_EQ(Get<CandyShopDifficulty>().CurrentDifficulty(), Difficulty::None);
    EXPECT_FALSE(HasLevelSaves(Prefs(), Event));
    EXPECT_EQ(Prefs().GetInt(PrefKeys::LastAdditionalKeyType), 0);
    GoThere();
    EXPECT_NE(Get<CandyShopProgress>().EventStartDate(), before);
    EXPECT_NEAR(Money(), 20.1, 1e-9);
}

// An event that ends while the player is there ends at home.
TEST_F(SweetBayVisitTest, TheEventWaitsForWhoIsThere) {
    GoThere();
    game->process.clock.Shift(std::chrono::days(7));
    Pass(2);
    EXPECT_EQ(State(), ChallengeEventState::Active);
    EXPECT_EQ(Get<MCandyShopEvent>().Timer().RemainingTime().Get(), 0);
    GoHome();
    EXPECT_NE(State(), ChallengeEventState::Active);
    EXPECT_EQ(Get<CandyShopDifficulty>().CurrentDifficulty(), Difficulty::None);
    for (const char* key : {"CandyShopMainProgress", "SlowlyChangingDataKey_Event", "FastChangingDataKey_Event"})
        EXPECT_FALSE(Prefs().HasKey(key)) << key;
}

TEST_F(SweetBayVisitTest, AllSweetsAtTheTopCompleteTheEvent) {
    GoThere(Difficulty::Hard);
    const auto& sweets = Get<GameConfig>()._eventConfig._stationSequence;
    ASSERT_EQ(sweets.size(), 12u);
    for (const StationType type : sweets) {
        EXPECT_FALSE(Get<CandyShopProgress>().EventCompletedReactive().Get());
        Sweet(type).UpgradedLevelNumber.Set(1000);
    }
    EXPECT_TRUE(Get<CandyShopProgress>().EventCompletedReactive().Get());
    EXPECT_TRUE(Get<CandyShopDifficulty>().DifficultyData().at(1)._completed);
    EXPECT_FALSE(Get<CandyShopDifficulty>().DifficultyData().at(0)._completed);
}
