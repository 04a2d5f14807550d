#include "economy/calculators/StationLevelUpgradeCalculator.h"

#include <gtest/gtest.h>

#include <cmath>

#include "config/GameConfig.h"
#include "config/prices/IBalanceConfig.h"
#include "core/Process.h"
#include "economy/upgrades/LevelUpgrade.h"

namespace {

// A level costs e^level, and each service earns 1 before stars.
struct PlainBalance : IBalanceConfig, IBuildingBalanceConfig, IPriceConfig, IIncomeConfig, ILevelUpgradeMultiplier {
    double GetUpgradePrice(int, int level, int) const override { return std::exp(level); }
    double GetRawProfit(int, int) const override { return 1; }
    const IPriceConfig& PriceValueConfig() const override { return *this; }
    const IIncomeConfig& IncomeValueConfig() const override { return *this; }
    const IBuildingBalanceConfig& GetValueConfig(StationType) const override { return *this; }
    const ILevelUpgradeMultiplier& LevelUpgradeMultiplier() const override { return *this; }
    double GetUpgradeMultiplier() const override { return 1; }
};

struct StationLevelUpgradeCalculatorTest : testing::Test {
    Process process{SPLASHVALE_SOURCE_ASSETS};
    GameConfig config{process.templates};
    PlainBalance balance;
    StationLevelUpgradeCalculator calculator{config, balance, process.random};

    UpgradeData Propose(const std::vector<const ChangeStationProfit*>& known = {}) {
        return calculator.CalculateData(0, 2, StationLevelUpgradeCalculator::BaseThresholdDifficulties,
                                        StationType::Tubes, known);
    }
};

} // namespace

TEST_F(StationLevelUpgradeCalculatorTest, RaisesTheProfitWhereALevelGetsTooDear) {
    config.LevelConfigs[0]._buildingMaxLvl = 8; // below the first star
    process.random.Script("UpgradePrice", {0, 1});
    const auto values = Propose().Values;
    // ln(e^5) is the first above 4.25; from then on a service earns 3, and ln(e^8 / 3) is the first above 6.
    ASSERT_EQ(values.size(), 2u);
    EXPECT_NEAR(values[0].first, std::exp(5), 1);
    EXPECT_EQ(values[0].second, 3);
    EXPECT_NEAR(values[1].first, std::exp(9), 10);
    EXPECT_EQ(values[1].second, 5);
}

TEST_F(StationLevelUpgradeCalculatorTest, ProposesNothingWithoutLevels) {
    config.LevelConfigs[0]._buildingMaxLvl = 0;
    EXPECT_TRUE(Propose().Values.empty());
}

TEST_F(StationLevelUpgradeCalculatorTest, CountsWhatTheParkHasAlready) {
    ChangeStationProfit doubled;
    doubled._stationType = StationType::Tubes;
    doubled._providedValue = 1000;
    doubled._costStr = "10";
    doubled.Construct(balance);
    config.LevelConfigs[0]._buildingMaxLvl = 8;
    EXPECT_TRUE(Propose({&doubled}).Values.empty());
    calculator.IncludeHandheldMultiplier = false;
    EXPECT_EQ(Propose({&doubled}).Values.size(), 2u);
}
