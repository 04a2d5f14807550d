/*
 * Checks how fetched values replace the built-in ones, and which of them are turned away. Most
 * tests write a remote.json into the profile, start the game and read values back by key; the last
 * one fetches them in a process that is already running. A value that can't be used is logged and
 * leaves the built-in one in force, so the numbers expected after bad input are the built-in ones.
 */
#include "config/remote/MRemoteConfig.h"

#include <fstream>

#include "events/periods/CalendarConfig.h"
#include "support/LogLines.h"
#include "support/SavedGame.h"

namespace {

struct MRemoteConfigTest : testing::Test {
    SavedGame game;
    // Looked up anew on each call, so it stays right after the process has been replaced.
    MRemoteConfig& remotes() { return game.Get<MRemoteConfig>(); }
    void StartWith(const std::string& remoteJson) {
        std::ofstream(game.profile / "remote.json") << remoteJson;
        game.Start();
    }
};

TEST_F(MRemoteConfigTest, AnEmptyTextKeepsTheBuiltInValueAndAZeroReplacesIt) {
    // Numbers and switches may come as text or as plain values. An object is kept as text without
    // its spaces.
    StartWith(R"({ "new_balance_modifiers": "", "offline_earning_mul": "0", "use_level_coefficients": "false",
                   "visitor_speed": 4.5, "level_balance_curve_coefficients": { "A": 2 } })");
    EXPECT_EQ(remotes().GetStringValue(RemoteKey<std::string>::Named("new_balance_modifiers")), "1.5;2;3");
    EXPECT_EQ(remotes().GetDoubleValue(RemoteKey<double>::Named("offline_earning_mul")), 0);
    EXPECT_FALSE(remotes().GetBooleanValue(RemoteKey<bool>::Named("use_level_coefficients")));
    EXPECT_EQ(remotes().GetDoubleValue(RemoteKey<double>::Named("visitor_speed")), 4.5);
    EXPECT_EQ(remotes().GetStringValue(RemoteKey<std::string>::Named("level_balance_curve_coefficients")),
              R"({"A":2})");
    EXPECT_TRUE(remotes().ConfigUpdated.Get());
}

TEST_F(MRemoteConfigTest, AnUnknownKeyIsLoggedAndReadsAsNothing) {
    const LogLines log;
    EXPECT_EQ(remotes().GetIntValue(RemoteKey<int>::Named("foo")), 0);
    // Compares the whole log, so a second line would fail too.
    EXPECT_EQ(log.Text(), "Key not found! foo\n");
}

TEST_F(MRemoteConfigTest, AWholeNumberKeepsItsLow32Bits) {
    StartWith(R"({ "skip_after_app_start": 4294967303 })");
    // 4294967303 is 2 to the 32nd plus 7, and cutting off the upper half leaves 7.
    EXPECT_EQ(remotes().GetIntValue(RemoteKey<int>::Named("skip_after_app_start")), 7);
}

TEST_F(MRemoteConfigTest, ANumberThatCantBeMeantIsLoggedAndChangesNothing) {
    const int builtIn = remotes().GetIntValue(RemoteKey<int>::Named("skip_after_app_start"));
    for (const char* text : {"0", "-4", "nan", "NaN", "Infinity", "1e9", "fast", "4 m/s"}) {
        const LogLines log;
        // Doubled braces stand for single ones in the format, and {0} puts the same text into both
        // values. The second gets a minus in front, so "-4" becomes "--4" there, which is no
        // number at all.
        StartWith(fmt::format(R"({{ "visitor_speed": "{0}", "skip_after_app_start": "-{0}" }})", text));
        // 4 is the built-in speed. "1e9" is a number, but too large a one to be accepted here.
        EXPECT_EQ(remotes().GetDoubleValue(RemoteKey<double>::Named("visitor_speed")), 4) << text;
        EXPECT_TRUE(log.Has(fmt::format("'{}' of visitor_speed", text)));
    }
    EXPECT_EQ(remotes().GetIntValue(RemoteKey<int>::Named("skip_after_app_start")), builtIn);
}

TEST_F(MRemoteConfigTest, WhatMeansNoneCountsWhereThereMayBeNone) {
    // The same -1 and the same "[]" go to two keys each. One of the pair accepts them as none, the
    // other falls back to its built-in value.
    StartWith(R"({ "investor_start_game_level": -1, "investor_station_number": -1,
                   "shop_gems_for_ad": "[]", "travel_box_config": "[]" })");
    EXPECT_EQ(remotes().GetIntValue(RemoteKey<int>::Named("investor_start_game_level")), -1);
    EXPECT_EQ(remotes().GetIntValue(RemoteKey<int>::Named("investor_station_number")), 2);
    EXPECT_EQ(remotes().GetStringValue(RemoteKey<std::string>::Named("shop_gems_for_ad")), "[]");
    EXPECT_NE(remotes().GetStringValue(RemoteKey<std::string>::Named("travel_box_config")), "[]");
}

TEST_F(MRemoteConfigTest, ADamagedSwitchOrTextIsLoggedAndChangesNothing) {
    for (const char* text : {"null", "{}", "tru", "2"}) {
        const LogLines log;
        StartWith(fmt::format(R"({{ "use_meta": "{0}", "show_banner": "{0}", "available_languages": null }})", text));
        // One switch is on and the other off by default, so a damaged text that was read as either
        // would show.
        EXPECT_TRUE(remotes().GetBooleanValue(RemoteKey<bool>::Named("use_meta"))) << text;
        EXPECT_FALSE(remotes().GetBooleanValue(RemoteKey<bool>::Named("show_banner"))) << text;
        EXPECT_TRUE(log.Has(fmt::format("'{}' of use_meta", text)));
        EXPECT_EQ(remotes().GetStringValue(RemoteKey<std::string>::Named("available_languages")), "*");
    }
    // Words and numbers are understood as switches too, whatever case these are written in.
    StartWith(R"({ "use_meta": "OFF", "use_cloud": 0, "show_banner": "Yes" })");
    EXPECT_FALSE(remotes().GetBooleanValue(RemoteKey<bool>::Named("use_meta")));
    EXPECT_FALSE(remotes().GetBooleanValue(RemoteKey<bool>::Named("use_cloud")));
    EXPECT_TRUE(remotes().GetBooleanValue(RemoteKey<bool>::Named("show_banner")));
}

TEST_F(MRemoteConfigTest, DevelopersCanChooseASecondCalendar) {
    const auto calendar = [&] {
        return remotes().GetRecord<CalendarConfigJson>(RemoteKey<std::string>::Named("calendar_config"));
    };
    // Records are compared as written text, which covers their whole content at once.
    const std::string first = WriteRecord(calendar());
    game.Prefs().SetInt(PrefKeys::UseCalendarV1Config, 1);
    game.Start();
    EXPECT_NE(WriteRecord(calendar()), first);
}

TEST_F(MRemoteConfigTest, TheFirstFetchedTestGroupStays) {
    // Clears a group that the saves may already hold, so that the fetched 3 is the first.
    game.Prefs().DeleteKey(PrefKeys::AbTestNumber);
    StartWith(R"({ "ab_test": 3 })");
    EXPECT_EQ(game.Prefs().GetInt(PrefKeys::AbTestNumber), 3);
    StartWith(R"({ "ab_test": 4 })");
    // The remote value follows the newest fetch, while the saved group keeps the first one.
    EXPECT_EQ(remotes().GetIntValue(RemoteKey<int>::Named("ab_test")), 4);
    EXPECT_EQ(game.Prefs().GetInt(PrefKeys::AbTestNumber), 3);
}

TEST_F(MRemoteConfigTest, AFileThatCantBeReadChangesNothing) {
    const LogLines log;
    StartWith(R"({ "visitor_speed": )");
    EXPECT_EQ(remotes().GetDoubleValue(RemoteKey<double>::Named("visitor_speed")), 4);
    EXPECT_TRUE(log.Has("remote.json"));
}

TEST_F(MRemoteConfigTest, ValuesThatComeLateReplaceTheBuiltInOnesWhenTheyAreThere) {
    std::ofstream(game.profile / "remote.json") << R"({ "visitor_speed": 5 })";
    // One fetch succeeds late and one fails. Both still read 4 after three seconds; after five the
    // first reads 5, and the second keeps 4 but also reports that it is done.
    for (const auto& [state, afterwards] : {std::pair("late 2", 5.), std::pair("fail", 4.)}) {
        game.process.reset();
        game.process = std::make_unique<Process>(SPLASHVALE_SOURCE_ASSETS);
        game.process->services.Set("remote", state);
        AddSaves(*game.process, game.profile, false);
        // The built-in values are bound before the fetch begins, so there is something to read
        // while it runs.
        remotes().BindDefault();
        game.process->scenes.tasks.Start("fetch", {}, FetchRemoteValues(game.Get<IRemoteConfigService>()));
        game.Run(3);
        EXPECT_EQ(remotes().GetDoubleValue(RemoteKey<double>::Named("visitor_speed")), 4);
        game.Run(2);
        EXPECT_EQ(remotes().GetDoubleValue(RemoteKey<double>::Named("visitor_speed")), afterwards) << state;
        EXPECT_TRUE(remotes().ConfigUpdated.Get());
    }
}

} // namespace
