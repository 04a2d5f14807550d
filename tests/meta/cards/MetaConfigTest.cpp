#include "meta/cards/MetaConfig.h"

#include <gtest/gtest.h>

#include "support/SavedGame.h"

namespace {

struct MetaConfigTest : testing::Test, SavedGame {
    const MetaConfig config{process->templates};
};

TEST_F(MetaConfigTest, LevelsCostWhatPlayersAreUsedTo) {
    const std::vector<double> prices{60,  80,  100, 120, 140, 160, 180,  220,  260,  320,
                                     380, 460, 540, 640, 780, 940, 1120, 1340, 1600, 1920};
    for (std::size_t i = 0; i < prices.size(); ++i)
        EXPECT_EQ(MetaConfig::GetUpgradePrice(static_cast<int>(i) + 1), prices[i]);
    EXPECT_EQ(config.GetAvAchievedCardLevelIndex(139.9), 1);
    EXPECT_EQ(config.GetAvAchievedCardLevelIndex(140), 2);
    EXPECT_EQ(config.GetExpensesForSingleCard(140), 60) << "exactly paid, it counts as the level below";
    EXPECT_EQ(config.GetExpensesForSingleCard(11360.5), 11360);
    EXPECT_EQ(config.GetAvAchievedCardLevelIndex(1e300), 99);
    EXPECT_EQ(config.GetExpensesForSingleCard(1e300), config.GetExpensesForSingleCard(1e200));
}

TEST_F(MetaConfigTest, AParkCanUseMorePowerThanTheOneBefore) {
    EXPECT_EQ(config.GetMaxPower(0), 360);
    EXPECT_EQ(config.GetMaxPower(1), 1240);
    EXPECT_EQ(config.GetMaxPower(100), 13500);
    EXPECT_EQ(MetaConfig::GetCardSlotAmount(-1), 1);
    EXPECT_EQ(MetaConfig::GetCardSlotAmount(1), 2);
    EXPECT_EQ(MetaConfig::GetCardSlotAmount(100), 6);
}

TEST_F(MetaConfigTest, ACardPaysMoreWithLevelsAndStars) {
    const MetaCardBuff::AllProfitBuff buff;
    EXPECT_EQ(buff.GetValue(0, 0), 0.5f);
    EXPECT_EQ(buff.GetValue(1, 1), 1.2f);
    EXPECT_EQ(buff.GetValue(2, 1), 1.9f);
    EXPECT_EQ(buff.GetValue(39, 1), 25);
    EXPECT_EQ(buff.GetValue(59, 2), 45);
}

} // namespace
