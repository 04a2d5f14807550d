#include "meta/park/MetaChecker.h"

#include <gtest/gtest.h>

#include "analytics/MAnalytics.h"
#include "core/scenes/MPrefabLoader.h"
#include "engine/world/Application.h"
#include "meta/StreetGame.h"
#include "meta/balance/CoreLevel.h"
#include "meta/bossfight/BossFightBalance.h"
#include "meta/running/IdleRunningProgress.h"
#include "park/saving/LevelRecords.h"
#include "saves/Records.h"
#include "support/Reports.h"

namespace {

struct MetaCheckerTest : testing::Test, StreetGame {
    MetaCheckerTest() { SetRemote("use_meta", "true"); }
    int CoreLevel() { return GetCoreLevel(Prefs()); }
    std::size_t Repairs() { return TakeReports(Get<MAnalytics>(), {"broken_meta_player_fixed_29_plus"}).size(); }
};

TEST_F(MetaCheckerTest, WhoBeginsHasAStreet) {
    EXPECT_FALSE(EnterPark(0, true)) << "but not beside an event's park";
    EXPECT_FALSE(Prefs().HasKey("PrefMetaChecked"));
    SetRemote("use_meta", "false");
    EXPECT_FALSE(EnterPark(0));
    EXPECT_FALSE(Prefs().HasKey("PrefMetaChecked")) << "nobody was asked";
    SetRemote("use_meta", "true");
    EXPECT_TRUE(EnterPark(0));
    EXPECT_EQ(Prefs().GetInt("PrefMetaChecked"), 1);
    EXPECT_EQ(Prefs().GetInt("PrefMetaCheckingResult"), 1);
    EXPECT_TRUE(EnterPark(3));
}

TEST_F(MetaCheckerTest, WhoHasLeftTheFirstParkNeverGetsOne) {
    EXPECT_FALSE(EnterPark(1));
    EXPECT_EQ(Prefs().GetInt("PrefMetaCheckingResult", -1), 0);
    process->application.Version = "2.30";
    EXPECT_FALSE(EnterPark(0));
}

TEST_F(MetaCheckerTest, NorWhoIsFarInTheFirst) {
    Get<MPrefabLoader>().LoadedLevel = &process->templates.Get("levels/first/Park");
    const auto begin = [this](int levelOfStations) {
        SlowlyChangingLevelStatsJson saved;
        saved.AddMissingStations();
        for (const auto& [type, station] : saved.UpgradedStationStats)
            station->UpgradedLevelNumber.Set(levelOfStations);
        SaveRecord(Prefs(), SlowlyChangingLevelStatsJson::Key(AdditionalLevelKeyType::Main), saved);
        Prefs().DeleteKey("PrefMetaChecked");
        return EnterPark(0);
    };
    EXPECT_TRUE(begin(25));  // 16 stars
    EXPECT_FALSE(begin(75)); // 32
}

TEST_F(MetaCheckerTest, WhoComesIntoAnotherParkWithoutABossBeginsAnewThere) {
    EnterPark(0);
    Give(0);
    Get<GameStats>().InvestCoins.Set(600);
    EnterPark(0);
    EXPECT_EQ(Coins(), 600) << "he may well win there";
    EXPECT_EQ(Repairs(), 0u);
    Get<GameStats>().InvestCoins.Set(7);
    EnterPark(1);
    EXPECT_EQ(Repairs(), 1u);
    EXPECT_EQ(CoreLevel(), 0);
    EXPECT_EQ(Coins(), 250);
    EXPECT_EQ(BossFightBalance::GetBossStrength(Get<MetaConfig>(), 0, CoreLevel()), 45);

    Get<GameStats>().InvestCoins.Set(7);
    StartAgain();
    SetRemote("use_meta", "true");
    EXPECT_TRUE(EnterPark(1));
    EXPECT_EQ(Coins(), 7) << "once is enough";
    EXPECT_EQ(Repairs(), 0u);

    Get<GameStats>().SetLevelNumber(2);
    Prefs().BlockWriting = true; // while a copy from the cloud is taken
    EnterPark(2);
    EXPECT_EQ(Coins(), 7);
    Prefs().BlockWriting = false;
    Get<GameStats>().InvestCoins.Set(5000);
    EnterPark(2);
    EXPECT_EQ(Coins(), 5000) << "what he has earned stays his";
    EXPECT_EQ(CoreLevel(), 0);

    Get<IdleRunningProgress>().IncreaseLevel(); // a boss is beaten
    Get<GameStats>().InvestCoins.Set(7);
    EnterPark(3);
    EXPECT_EQ(CoreLevel(), 1);
    EXPECT_EQ(Coins(), 7);
}

} // namespace
