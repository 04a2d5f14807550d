#include "meta/balance/IdleRunningBalance.h"

#include <gtest/gtest.h>

using namespace IdleRunningBalance;

TEST(IdleRunningBalanceTest, PaysAndCostsWhatIsPlanned) {
    EXPECT_NEAR(GetExpensesSumByCoreLevel(0), 4330.827068, 1e-6);
    EXPECT_NEAR(GetExpensesSumByCoreLevel(6), 60'017'839.5, 0.5);
    EXPECT_NEAR(GetExpensesSumByDashInnerIndex(1, 0), 5193.6779, 1e-4);
    EXPECT_NEAR(GetIncomeByCoreLevel(0), 5196.9924816, 1e-6);
    EXPECT_NEAR(GetIncomeByCoreLevel(5), 38'250'000, 1e-3);
    EXPECT_NEAR(GetIncomeByCoreLevel(6), 11'821'124, 1);
    EXPECT_NEAR(GetInnerDashIncome(0, 0), 258.8553, 1e-4);
    EXPECT_NEAR(GetInnerCoefficientWeighted(9), 0.1532, 1e-4);
    EXPECT_NEAR(GetBossReward(0, 0), 25.8855, 1e-4);
}
