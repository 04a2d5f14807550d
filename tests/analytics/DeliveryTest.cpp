/*
 * Starts a whole game and checks where its events go: to the hosted services, whose calls show up
 * in the log, and to the studio, whose batches stay on disk because nobody answers at the address.
 * Events reported before AnalyticsStart is initialized wait in MAnalytics and are passed on then.
 * Tests therefore set the configuration first, initialize, let time pass, and raise Quitting
 * before they read the batches. The later tests cover the player's properties, links and the
 * counting of ads.
 */
#include "analytics/start/AnalyticsStart.h"

#include <gmock/gmock.h>

#include <boost/algorithm/string/join.hpp>

#include "analytics/AnalyticsGame.h"
#include "analytics/delivery/UserProperties.h"
#include "analytics/links/DeeplinkWrapper.h"
#include "analytics/milestones/AnalyticalRewardCounter.h"
#include "analytics/settings/AnalyticsConfig.h"
#include "analytics/wire/Blocks.h"
#include "core/stats/GameStats.h"
#include "engine/content/Json.h"
#include "engine/world/Application.h"
#include "meta/cards/MetaInventory.h"
#include "monetisation/ads/MAds.h"
#include "platform/links/AppLinks.h"
#include "saves/PrefKeys.h"
#include "saves/cloud/CloudBootstrapPart.h"
#include "saves/time/SavedTimes.h"
#include "support/LogLines.h"

using namespace std::chrono_literals;
namespace fs = std::filesystem;

struct Delivery : testing::Test, AnalyticsGame {
    Delivery() { Get<AnalyticsConfig>().Address = "http://localhost:1"; } // nobody takes the batches away

    // What the studio's server would get.
    std::vector<std::string> KeptBatches() const {
        std::vector<std::string> all;
        // Throws if the folder doesn't exist, so this is for tests in which the client has already
        // written.
        for (const auto& file : fs::directory_iterator(profile.path / "VtAnalytics"))
            all.push_back(DecompressBlocks(ReadFile(file.path())).value());
        return all;
    }
    std::string Kept() const { return boost::algorithm::join(KeptBatches(), ""); }
};

TEST_F(Delivery, BeginsWithTheConsentAndThenTellsWhatWasBefore) {
    const LogLines log(spdlog::level::debug);
    Get<MAnalytics>().OnLevelStart(0);
    // Even with time to work, nothing may reach a service or the disk before Initialize.
    Pass(1);
    EXPECT_FALSE(log.Has("level_started"));
    EXPECT_FALSE(fs::exists(profile.path / "VtAnalytics"));

    Get<AnalyticsStart>().Initialize();
    EXPECT_TRUE(log.Has("[Analytics] level_started id=0 ab_test=0"));
    EXPECT_TRUE(log.Has("[Attribution] begin0"));
    EXPECT_TRUE(log.Has("[Attribution] tutor0"));
    EXPECT_EQ(Get<PrefsManager>().GetString("Guid").size(), 36);
    EXPECT_EQ(Get<GameStats>().SessionNumber(), 1);
    Pass(0.1);
    Get<MAnalytics>().OnZoneUnlocked(1);
    Pass(0.1);
    const std::string guid = Get<PrefsManager>().GetString("Guid");
    // Quitting makes the client write what it still holds in memory; without it the last events
    // could be missing from the files.
    process->application.Quitting.Raise();
    EXPECT_THAT(Kept(), testing::HasSubstr("loading_start"));
    EXPECT_THAT(Kept(), testing::HasSubstr("zone_unlocked"));
    EXPECT_THAT(Kept(), testing::Not(testing::HasSubstr("level_started"))) << "it was there before the client";

    // Begins the game again on the same saves, so the id must be the old one and the session the
    // second.
    Start();
    Get<AnalyticsStart>().Initialize();
    EXPECT_EQ(Get<PrefsManager>().GetString("Guid"), guid);
    EXPECT_EQ(Get<GameStats>().SessionNumber(), 2);
}

TEST_F(Delivery, WhoeverTakesACopyFromTheCloudIsReportedAsThatPlayer) {
    const LogLines log(spdlog::level::debug);
    Get<AnalyticsConfig>().UseAttribution = true;
    Get<AnalyticsStart>().Initialize();
    Pass(0.2);
    Get<MAnalytics>().OnZoneUnlocked(1);
    Pass(0.1);
    auto& prefs = Get<PrefsManager>();
    const std::string before = prefs.GetString("Guid");
    // Both ids have to be in the prefs before CloudGameReload is raised, as that is the moment
    // when the services learn of the new player.
    prefs.SetString("Guid", "the player");
    prefs.SetString("UserPseudoID", "the first device");
    Get<CloudBootstrapPart>().CloudGameReload.Raise();
    Get<MAnalytics>().OnLevelStart(1);
    Pass(0.1);
    process->application.Quitting.Raise();
    // No batch may mix the two players: one with level_started carries both new ids and not the
    // old one, any other just the reverse.
    for (const std::string& batch : KeptBatches()) {
        const bool isNew = batch.find("level_started") != batch.npos;
        EXPECT_EQ(batch.find("the player") != batch.npos, isNew);
        EXPECT_EQ(batch.find("the first device") != batch.npos, isNew);
        EXPECT_EQ(batch.find(before) != batch.npos, !isNew);
    }
    EXPECT_THAT(Kept(), testing::HasSubstr("level_started"));
    for (const char* service : {"[Analytics]", "[Attribution]", "[Installs]"})
        EXPECT_TRUE(log.Has(service + std::string(" the player plays"))) << service;
}

TEST_F(Delivery, GoesOnWithoutTheHostedService) {
    const LogLines log;
    process->services.Set("analytics", "fail");
    Get<AnalyticsStart>().Initialize();
    Pass(0.2);
    EXPECT_TRUE(log.Has("Could not resolve all local dependencies: Unavailable"));
    // The studio's batches don't depend on the hosted service, so they are written although it
    // failed.
    process->application.Quitting.Raise();
    EXPECT_THAT(Kept(), testing::HasSubstr("loading_start"));
    EXPECT_EQ(Get<PrefsManager>().GetString("UserPseudoID"), "");
}

TEST_F(Delivery, SaysOnceThatNothingIsSentWithoutAnAddress) {
    const LogLines log(spdlog::level::debug);
    Get<AnalyticsConfig>().Address = "";
    Get<AnalyticsStart>().Initialize();
    Pass(1);
    const std::string text = log.Text(), line = "Events aren't sent to the studio";
    // Needed beside the next check: if the line were missing, find and rfind would both give npos
    // and be equal.
    EXPECT_NE(text.find(line), text.npos);
    EXPECT_EQ(text.find(line), text.rfind(line));
    EXPECT_FALSE(fs::exists(profile.path / "VtAnalytics"));
}

TEST_F(Delivery, TellsOfThePlayerBesideEachEvent) {
    auto& properties = Get<UserProperties>();
    auto& ideas = Get<MetaInventory>();
    const auto idea = ideas.AddItem(*ideas.GetRandomConfig());
    ideas.PutIntoSlot(*idea, 1);
    // The idea comes from a random config, so its power is read here instead of being written down
    // as a number.
    const std::string power = std::to_string(idea->Power());
    properties.SetLoadTime();
    process->screen.PicturesShown = 15;
    properties.CountTime();
    Pass(1);
    const auto all = properties.Read();
    // A list of pairs and not a map, because the order in which the properties are read is
    // compared too.
    const std::vector<std::pair<std::string, std::string>> expected{
        {"time_in_game", "0.5"}, {"level_id", "0"},     {"current_session_duration", "1.5"},
        {"online", "True"},      {"average_fps", "30"}, {"game_loaded_realtime", "1"},
        {"money_balance", "0"},  {"gems_balance", "0"}, {"zone_id", "-1"},
        {"outfit_buff", "1"},    {"boost_buff", "1.0"}, {"quality_level", "0"},
        {"invest_coins", "0"},   {"card_power", power}, {"attr_campaign", ""},
        {"attr_creative", ""},   {"attr_network", ""}};
    EXPECT_EQ((std::vector<std::pair<std::string, std::string>>(all.begin(), all.end())), expected);
}

TEST_F(Delivery, ALinkAsksForOnePageOnce) {
    Get<AnalyticsStart>().Initialize();
    const auto follow = [this](const char* link) { Get<AppLinks>().Opened.Raise(link); };
    const auto& pages = Get<DeeplinkWrapper>().Pages;
    // Names of pages are compared with their case, so this one asks for nothing.
    follow("splashvale://event-challengeevent");
    EXPECT_TRUE(pages.Empty());
    follow("splashvale://Event-ChallengeEvent?from=mail");
    follow("splashvale://Event-ChallengeEvent");
    EXPECT_THAT(pages.Items(), testing::ElementsAre(DeeplinkPage::ChallengeEvent));
    // One link can name several pages. The first is already waiting and isn't added again, so only
    // the second joins the list.
    follow("splashvale://Event-ChallengeEvent/Event-IceCreamSeason");
    EXPECT_THAT(pages.Items(), testing::ElementsAre(DeeplinkPage::ChallengeEvent, DeeplinkPage::IceCreamSeason));
}

TEST_F(Delivery, CountsTheAdsOfNewcomers) {
    // Builds a new counter for the current game, lets the player watch some ads and returns the
    // names of the events that this caused.
    const auto watch = [this](int ads) {
        process->container.Make<AnalyticalRewardCounter>();
        process->container.InjectAll();
        // Drops what was cached before, so that only events caused by the ads are returned.
        Get<MAnalytics>().TakeCachedEvents();
        for (int i = 0; i < ads; ++i) Get<MAds>().RewardFinished.Raise(false);
        std::vector<std::string> names;
        for (const CachedEvent& event : Get<MAnalytics>().TakeCachedEvents()) names.push_back(event.name);
        return names;
    };
    SaveTime(Get<PrefsManager>(), process->clock, PrefKeys::FirstSessionDateTime);
    // Passing 10 and 20 reports nothing; 30 is the first milestone, and the 31st ad adds none.
    EXPECT_THAT(watch(31), testing::ElementsAre("rewards_watched_30"));
    Start();
    process->clock.Shift(47h);
    // The count is saved with the game: 31 and 9 make 40, which is reported because 47 hours are
    // still within the newcomer's time.
    EXPECT_THAT(watch(9), testing::ElementsAre("rewards_watched_40")) << "in the next park";
    Start();
    process->clock.Shift(49h);
    // Ten ads would always pass a multiple of ten, so the silence comes from the clock and not
    // from the count.
    EXPECT_THAT(watch(10), testing::IsEmpty());
    Start();
    process->clock.Shift(-1h);
    EXPECT_THAT(watch(10), testing::IsEmpty());
}
