#include "economy/upgrades/UpgradeLocks.h"

#include <gtest/gtest.h>

#include <fstream>

#include "app/Game.h"
#include "app/GrownPark.h"
#include "core/stats/LevelStats.h"
#include "economy/upgrades/MLevelUpgrades.h"
#include "engine/scene/Scene.h"
#include "meta/cards/MetaInventory.h"
#include "park/levels/Level.h"
#include "saves/PrefsManager.h"

namespace {

struct UpgradeLocksTest : testing::Test { // with Wharf Street, and one new idea
    GrownPark park{1, 0};

    UpgradeLocksTest() {
        std::ofstream(park.game->Profile() / "remote.json") << R"({"use_meta": true})";
        Get<PrefsManager>().SetInt("PrefMetaChecked", 1);
        Get<PrefsManager>().SetInt("PrefMetaCheckingResult", 1);
        Get<MetaInventory>().AddItem(Get<MetaConfig>().Cards().front());
        park.Start();
    }
    template <class T>
    T& Get() {
        return park.CurrentLevel().In().container.Get<T>();
    }
    MetaCard& Idea() { return **Get<MetaInventory>().Cards().begin(); }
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

TEST_F(UpgradeLocksTest, WhatHasOpenedIsOpenAfterTheNextStart) {
    Get<UpgradeLocks>().SetLocked(Target(0), false);
    park.Start();
    EXPECT_FALSE(Get<UpgradeLocks>().IsLocked(Target(0)));
    EXPECT_TRUE(Get<UpgradeLocks>().IsLocked(Target(1)));
}
