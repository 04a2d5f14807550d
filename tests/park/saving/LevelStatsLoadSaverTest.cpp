/*
 * Checks how the progress of a park is written to the preferences and read back, across crashes,
 * cleared parks, the events park and damaged records. The fixture builds just a scene container
 * with the level's configuration and the saver, without a playable park. Progress sits in two
 * records: money in one, written as time passes, and the slower rest in another, written as soon
 * as it changes. Tests change the live stats, then restart or look into the preferences directly.
 */
#include "park/saving/LevelStatsLoadSaver.h"

#include "core/stats/AdditionalLevelKey.h"
#include "park/saving/LevelRecords.h"
#include "saves/time/MAfkTimer.h"
#include "support/LogLines.h"
#include "support/SavedGame.h"

namespace {

struct LevelStatsLoadSaverTest : testing::Test {
    SavedGame game;
    std::unique_ptr<Container> scene;
    LevelStatsLoadSaver* saver = nullptr;
    LevelStats& stats() { return game.Get<LevelStats>(); }

    ~LevelStatsLoadSaverTest() override { EndPark(); }
    // The level number and the key type are read on the way, so a test must set them before
    // calling this. The saver is injected before Load(), which needs what it was given.
    void StartPark() {
        game.process->park.Begin({});
        auto& config = game.Get<GameConfig>();
        scene = std::make_unique<Container>(&game.process->container);
        scene->Make<LevelConfig>(config.GetLevelConfig(game.Get<GameStats>().LevelNumber()));
        saver = &scene->Make<LevelStatsLoadSaver>();
        scene->InjectAll();
        saver->Load();
    }
    // May be called with no park begun, as by the first Restart() of the damaged records, or twice
    // in a row, as by the destructor after a test that ended its park itself. The scene's
    // container hangs on the one of the process, so it has to go before the game starts anew.
    void EndPark() {
        game.process->park.End();
        scene.reset();
    }
    void Restart() { // as after a crash: nothing is saved on the way out
        EndPark();
        game.Start();
        StartPark();
    }
};

TEST_F(LevelStatsLoadSaverTest, ANewPark) {
    auto& away = game.Get<MAfkTimer>();
    const std::string& name = game.Get<GameConfig>().GetLevelConfig(0).name;
    // An exit time from an earlier visit is on record, but a park without saved progress must not
    // be paid for those 30 hours.
    away.SaveLevelExitTime(name); // in its last round
    game.process->clock.Shift(std::chrono::hours(30));
    StartPark();
    EXPECT_EQ(away.GetLevelOfflineTime(name), 0);
    EXPECT_EQ(stats().EmployeeAmount.Get(), 0);
    EXPECT_EQ(stats().VisitorAmount.Get(), 1);
    EXPECT_EQ(stats().VisitorSpeedMultiplier.Get(), 1);
    EXPECT_EQ(stats().AllProfitMultiplier.Get(), 1);
    EXPECT_EQ(stats().BuildingMaxLevel.Get(), 100);
    EXPECT_EQ(stats().Money.Get(), 0);
    EXPECT_EQ(stats().UpgradedStationStats.Get().size(), 36u);
}

TEST_F(LevelStatsLoadSaverTest, MoneyOutlivesACrashFromTheFirstMinuteOn) {
    for (const int park : {0, 1}) {
        game.Get<GameStats>().SetLevelNumber(park);
        StartPark();
        stats().Money.Set(500);
        // Money alone triggers no immediate save, so the park needs these two seconds to write it.
        game.Run(2);
        Restart();
        EXPECT_EQ(stats().Money.Get(), 500);
        saver->ClearSaves();
        EndPark();
    }
}

TEST_F(LevelStatsLoadSaverTest, WhatIsBoughtIsSavedTogetherWithTheMoneyThatIsLeft) {
    game.Get<GameStats>().SetLevelNumber(1);
    StartPark();
    // Set first, so that the save caused by the changes below takes the 7 along. No time passes
    // before the restart, which means the purchase itself has to write both records.
    stats().Money.Set(7);
    stats().Station(StationType::Slide).UpgradedLevelNumber.Set(12);
    stats().Station(StationType::Slide).IsPopular = true;
    stats().UnlockedSections.Add(3); // the first one too
    Restart();
    EXPECT_EQ(stats().Money.Get(), 7);
    EXPECT_EQ(stats().Station(StationType::Slide).UpgradedLevelNumber.Get(), 12);
    EXPECT_TRUE(stats().Station(StationType::Slide).IsPopular);
    EXPECT_EQ(stats().UnlockedSections.Items(), std::vector{3});
}

TEST_F(LevelStatsLoadSaverTest, MoneyIsNotSavedWhileTimeStandsStill) {
    StartPark();
    game.process->clock.TimeScale = 0;
    stats().Money.Set(500);
    game.Run(3);
    // The record still holds the 0 it got at the start, even though three seconds went by for the
    // game.
    EXPECT_EQ(game.Prefs().GetString(PrefKeys::FastChangingData), R"({"Money":0})");
}

TEST_F(LevelStatsLoadSaverTest, NothingOfAClearedParkReachesTheNextOne) {
    StartPark();
    stats().EmployeeAmount.Set(3);
    saver->ClearSaves();
    // After the clearing neither a change, nor a direct Save(), nor the save that comes with time
    // may bring a record back; it would be loaded by the next park.
    stats().Station(StationType::Slide).UpgradedLevelNumber.Set(50);
    saver->Save();
    game.Run(2);
    EXPECT_FALSE(game.Prefs().HasKey(PrefKeys::SlowlyChangingData));
    EXPECT_FALSE(game.Prefs().HasKey(PrefKeys::FastChangingData));
}

TEST_F(LevelStatsLoadSaverTest, TheHighestBuildingIsCountedAnewInEachPark) {
    stats().MaxAchievedBuildingLevel.Set(60);
    StartPark();
    EXPECT_EQ(stats().MaxAchievedBuildingLevel.Get(), 0);
}

TEST_F(LevelStatsLoadSaverTest, TheEventsParkHasRecordsOfItsOwn) {
    StartPark();
    stats().EmployeeAmount.Set(3);
    EndPark();
    game.Get<AdditionalLevelKey>().KeyType = AdditionalLevelKeyType::Event;
    StartPark();
    stats().EmployeeAmount.Set(9);
    // The main park's record is read after the events park has written its own, so a shared key
    // would show up here as 9.
    EXPECT_EQ(LoadExistingExternally(game.Prefs(), AdditionalLevelKeyType::Main).EmployeeAmount, 3);
    EXPECT_EQ(LoadExistingExternally(game.Prefs(), AdditionalLevelKeyType::Event).EmployeeAmount, 9);
}

TEST_F(LevelStatsLoadSaverTest, ADamagedRecordStartsAParkThatLives) {
    game.Get<GameStats>().SetLevelNumber(1);
    // Some of these are no complete JSON, others can be parsed but hold values of the wrong type.
    // A load has to end with usable defaults in either case.
    const std::string damaged[] = {
        "",
        R"({"EmployeeAmount":4,"Custom)",
        "\x01\x9c\xe2",
        R"({"EmployeeAmount":"four","CustomerAmount":[],"UpgradedStationStats":7,"AllProfitMultiplier":{}})",
        R"({"Pets":1,"UpgradedStationStats":{"Zoo":{}}})",
    };
    for (const std::string& text : damaged) {
        SCOPED_TRACE(text);
        game.Prefs().SetString(PrefKeys::SlowlyChangingData, text);
        game.Prefs().SetString(PrefKeys::FastChangingData, R"({"Money":500})");
        // Must exist before the restart, since the complaint about the record is logged while it
        // is loaded.
        const LogLines log;
        Restart();
        EXPECT_EQ(stats().VisitorAmount.Get(), 1);
        EXPECT_EQ(stats().AllProfitMultiplier.Get(), 1);
        EXPECT_EQ(stats().UpgradedStationStats.Get().size(), 36u);
        // The two records stand for themselves: the money survives although its neighbour cannot
        // be read.
        EXPECT_EQ(stats().Money.Get(), 500);
        EXPECT_TRUE(log.Has(PrefKeys::SlowlyChangingData));
        // The damaged text is kept aside unchanged instead of being lost under the next save.
        EXPECT_EQ(*game.Get<SaveStore>().FindSetAside(PrefKeys::SlowlyChangingData), text);
    }
}

} // namespace
