#include "economy/upgrades/UpgradeLocks.h"

#include <gtest/gtest.h>

#include "core/stats/LevelStats.h"
#include "economy/upgrades/MLevelUpgrades.h"
#include "meta/StreetPark.h"

namespace {

struct UpgradeLocksTest : StreetPark {
    const BaseLevelUpgrade& Target(std::size_t which) { return *Get<UpgradeLocks>().Targets().at(which); }
};

} // namespace

TEST_F(UpgradeLocksTest, AnIdeaAtWorkOpensWhatItHasThePowerFor) {
    const auto& locks = Get<UpgradeLocks>();
    EXPECT_EQ(locks.RequiredPower(Target(0)), 46);
    EXPECT_EQ(locks.RequiredPower(Target(1)), 126);
    Get<LevelStats>().Money.Set(1e99);
    EXPECT_FALSE(Get<MLevelUpgrades>().Buy(Target(0)));
    Get<MetaInventory>().PutIntoSlot(Idea(), 1);
    EXPECT_FALSE(Get<MLevelUpgrades>().Buy(Target(1)));
    EXPECT_TRUE(Get<MLevelUpgrades>().Buy(Target(0)));
}

TEST_F(UpgradeLocksTest, WhatHasOpenedCannotBeBoughtWithoutItsPower) {
    Get<UpgradeLocks>().SetLocked(Target(0), false); // by an idea that was taken away since
    Get<LevelStats>().Money.Set(1e99);
    EXPECT_FALSE(Get<MLevelUpgrades>().Buy(Target(0)));
}

TEST_F(UpgradeLocksTest, WhatHasOpenedIsOpenAfterTheNextStart) {
    Get<UpgradeLocks>().SetLocked(Target(0), false);
    park.Start();
    EXPECT_FALSE(Get<UpgradeLocks>().IsLocked(Target(0)));
    EXPECT_TRUE(Get<UpgradeLocks>().IsLocked(Target(1)));
}
