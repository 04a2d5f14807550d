/*
 * Tests which upgrade list, settings and looks a running level chooses from the park's
 * configuration, the player's level number and the remote values. Tests edit the shared
 * configuration first and then call Begin, which fetches the remote values and makes a new running
 * level from both. That order matters, as the choice is read from the level that was made last.
 */
#include "park/levels/RunningLevel.h"

#include <gtest/gtest.h>

#include <fstream>

#include "config/BuildingSkinsConfig.h"
#include "config/prices/EventBalanceConfig.h"
#include "support/TestPark.h"

namespace {

struct RunningLevelTest : testing::Test, TestPark {
    RunningLevelTest() {
        Build({.type = StationType::Reception});
        Open();
    }
    // As at the start of the park with that place in the configuration.
    RunningLevel& Begin(const char* remoteJson, int park = 0, bool useMeta = false) {
        // The stream is a temporary: it is closed at the end of the statement, so the whole text
        // is in the file before the fetch starts.
        std::ofstream(profile / "remote.json") << remoteJson;
        // The fetch is a task and gets on only while time passes; binding the values comes after
        // that, so that it finds the new ones.
        process->scenes.tasks.Start("remote values", {}, FetchRemoteValues(Get<IRemoteConfigService>()));
        Pass(0.1);
        Get<MRemoteConfig>().BindDefault();
        // Only the name is taken from the chosen park. The rest of the configuration stays as the
        // test has set it.
        config.name = Get<GameConfig>().LevelConfigs[static_cast<std::size_t>(park)].name;
        // Replaces the level of an earlier call, so a reference returned by that call is no longer
        // valid. Injection must follow before the level is used.
        running = std::make_unique<RunningLevel>(false, useMeta);
        scene->container.Inject(*running);
        return *running;
    }
    std::unique_ptr<RunningLevel> running;
};

TEST_F(RunningLevelTest, TheListOfLevelUpgradesInForce) {
    struct Case {
        int level, park; // the player's, and the configuration's
        const char* remotes;
        bool useMeta;
        const char* list;
    };
    const char* const none = "{}";
    const char* const easier = R"({ "use_easier_level_upgrade_balance_to_first": true,
                                    "use_easier_level_upgrade_balance_to_other": true })";
    const char* const shorter = R"({ "use_easier_level_upgrade_balance_to_other": true,
                                     "use_short_level_upgrade_balance_to_second": true })";
    // Rows differ in few things to show what decides. The short list needs player level 1: the
    // same switches give "easier" at level 2. The meta flag gives "tutorial" at level 0 and "meta"
    // at level 5.
    const Case cases[] = {
        {0, 0, none, false, "base"},
        {0, 0, none, true, "tutorial"},
        {5, 0, none, true, "meta"},
        {0, 0, easier, false, "easier"},
        {2, 2, easier, false, "easier"},
        {1, 1, shorter, false, "short"},
        {2, 2, shorter, false, "easier"},
        {0, 0, R"({ "use_ftue_new_quests": true })", true, "new quests"},
        {5, 0, R"({ "use_ftue_new_quests": true })", false, "base"},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(c.list);
        Get<GameStats>().SetLevelNumber(c.level);
        // Each list is named after its kind, so the result tells directly which one was chosen.
        config._levelUpgradesConfig = "base";
        config._levelUpgradesConfigMeta = "meta";
        config._tutorialLevelUpgradesConfig = "tutorial";
        config._easierLevelUpgradesConfig = "easier";
        config._shortLevelUpgradesConfig = "short";
        config._ftueNewQuestsLevelUpgradesConfig = "new quests";
        EXPECT_EQ(Begin(c.remotes, c.park, c.useMeta).LevelUpgradesConfig(), c.list);
    }
}

TEST_F(RunningLevelTest, EveryParkHasUpgradesWhateverTheRemoteSwitchesSay) {
    for (int park = 0; park < Get<GameConfig>().UniqueLevelAmount(); ++park) {
        // Copies the park's whole configuration, with its real lists, before the switches are
        // turned on together. The chosen name must then exist as a template.
        config = Get<GameConfig>().GetLevelConfig(park);
        Begin(R"({ "use_easier_level_upgrade_balance_to_first": true,
                   "use_easier_level_upgrade_balance_to_other": true,
                   "use_short_level_upgrade_balance_to_second": true })",
              park);
        EXPECT_TRUE(process->templates.Exists(running->LevelUpgradesConfig())) << config.name;
    }
}

TEST_F(RunningLevelTest, TheStudioCanTrySweetBayWithOtherSettings) {
    // Keeps the number and not a reference to the settings, because the next Begin destroys the
    // level they came from.
    const float asItIs = Begin("{}").GetSettings()._receptionDur;
    EXPECT_LT(Begin(R"({ "use_candy_event_custom_settings": true })").GetSettings()._receptionDur, asItIs);
}

TEST_F(RunningLevelTest, TheProposedLookIsFreeOrCostsAnAd) {
    config = Get<GameConfig>().GetLevelConfig(1); // its upgrades are there
    config._buildingsSkinsConfigs = Get<GameConfig>().GetLevelConfig(4)._buildingsSkinsConfigs;
    for (const bool isProposedFree : {true, false}) {
        // Without a remote value the first look is free; only an explicit false makes it cost an
        // ad. The second look is free in both rounds and the third in neither.
        Begin(isProposedFree ? "{}" : R"({ "first_skin_is_free": false })");
        for (const BuildingsSkinsConfig& building : config._buildingsSkinsConfigs) {
            SCOPED_TRACE(building.BuildingSkinsConfigReference);
            const std::vector<SkinData> looks = running->GetBuildingSkinsConfig(building.StationType)._skins;
            ASSERT_EQ(looks.size(), 3u);
            EXPECT_EQ(looks[0].IsFree, isProposedFree);
            EXPECT_TRUE(looks[1].IsFree) << "nobody has to watch an ad";
            EXPECT_FALSE(looks[2].IsFree);
        }
    }
    // A type without looks in this configuration gives an empty list and no failure.
    EXPECT_TRUE(running->GetBuildingSkinsConfig(StationType::Tubes)._skins.empty());
}

} // namespace
