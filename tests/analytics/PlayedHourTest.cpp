#include <gmock/gmock.h>

#include "analytics/AnalyticsGame.h"
#include "analytics/Catalogue.h"
#include "analytics/EventServer.h"
#include "analytics/batches/EventBatchCache.h"
#include "analytics/sending/BackgroundEventSender.h"
#include "analytics/settings/TimeProvider.h"
#include "app/Game.h"
#include "app/SensiblePlayer.h"
#include "core/stats/GameStats.h"
#include "core/stats/LevelStats.h"

using namespace std::chrono_literals;
namespace json = boost::json;

namespace {

// "zone_unlocked zone_id:whole": what there is to see of an event's form once it has arrived.
std::set<std::string> Forms() {
    AnalyticsGame game;
    std::set<std::string> forms;
    for (const CatalogueEntry& entry : Catalogue()) {
        entry.report(game.Get<MAnalytics>());
        for (const CachedEvent& event : game.Get<MAnalytics>().TakeCachedEvents()) {
            std::string form = event.name;
            for (const auto& [name, value] : event.parameters)
                form += ' ' + name +
                        (std::holds_alternative<std::string>(value)                                      ? ":text"
                         : std::holds_alternative<float>(value) || std::holds_alternative<double>(value) ? ":broken"
                                                                                                         : ":whole");
            forms.insert(form + " ab_test:whole");
        }
    }
    return forms;
}

std::string FormOf(const json::object& event) {
    std::string form(event.at("name").as_string());
    for (const auto& [name, value] : event.at("parameters").as_object())
        form += ' ' + std::string(name) + (value.is_string() ? ":text" : value.is_double() ? ":broken" : ":whole");
    return form;
}

// What arrived, by what it is about.
struct Arrived {
    std::vector<json::object> events;

    std::vector<const json::object*> Of(const char* name) const {
        std::vector<const json::object*> found;
        for (const json::object& event : events)
            if (event.at("name").as_string() == name) found.push_back(&event.at("parameters").as_object());
        return found;
    }
    std::int64_t GemsLeft() const {
        std::int64_t gems = 0;
        for (const json::object* reward : Of("reward"))
            if (reward->at("type").as_string() == "gems") gems += reward->at("amount").as_int64();
        for (const json::object* payment : Of("gems_payment")) gems -= payment->at("price").as_int64();
        return gems;
    }
    std::vector<std::int64_t> All(const char* name, const char* parameter) const {
        std::vector<std::int64_t> all;
        for (const json::object* event : Of(name)) all.push_back(event->at(parameter).as_int64());
        std::ranges::sort(all);
        return all;
    }
};

std::vector<std::int64_t> FromTo(int from, int to) {
    std::vector<std::int64_t> all;
    for (int i = from; i <= to; ++i) all.push_back(i);
    return all;
}

} // namespace

TEST(PlayedHour, EachActionArrivesOnceInTheFormOfTheCatalogue) {
    const PassingFolder profile, kept;
    EventServer server(kept.path);
    server.Start();

    std::map<std::string, int> levels;
    std::int64_t gems = 0;
    int starLevel = 0;
    std::size_t quests = 0;
    {
        Game game({.profile = profile.path, .seed = 1, .clock = WallClock::OfMachine(), .analytics = server.Address()});
        game.BeginInPark();
        SensiblePlayer player(game);
        for (int i = 0; i < 3600 * Clock::StepsPerSecond; ++i) {
            game.Step();
            player.Step();
        }
        const auto& stats = game.process.container.Get<LevelStats>();
        for (const auto& [type, station] : stats.UpgradedStationStats.Get())
            levels[boost::describe::enum_to_string(type, "")] = station->UpgradedLevelNumber.Get();
        gems = game.process.container.Get<GameStats>().HardBalance().Get();
        starLevel = stats.StarsLevel.Get();
        quests = player.QuestsDone().size();
    }

    // The next start would take the rest to the server; this takes as long as the server needs.
    EventProcessorSettings settings;
    settings.Address = server.Address();
    settings.CacheDirectory = profile.path / "VtAnalytics";
    settings.SendInterval = 100ms;
    settings.MinSendDelay = 0ms;
    settings.MaxSendDelay = 1ms;
    const Clock clock;
    const TimeProvider time(clock);
    EventBatchCache cache(settings, time);
    {
        const BackgroundEventSender sender(cache, settings, time);
        ASSERT_TRUE(WaitFor([&] { return std::filesystem::is_empty(settings.CacheDirectory); }));
    }

    const Arrived arrived{server.Events()};
    const std::set<std::string> forms = Forms();
    for (const json::object& event : arrived.events)
        EXPECT_TRUE(forms.contains(FormOf(event))) << "not in the catalogue: " << FormOf(event);

    std::map<std::string, std::multiset<std::int64_t>> upgrades, expectedUpgrades; // batches come in any order
    for (const json::object* event : arrived.Of("station_upgraded"))
        upgrades[event->at("station_name").as_string().c_str()].insert(event->at("upgrade_level").as_int64());
    for (const auto& [station, level] : levels)
        for (int i = 2; i <= level; ++i) expectedUpgrades[station].insert(i);
    EXPECT_EQ(upgrades, expectedUpgrades);
    EXPECT_GT(upgrades.size(), 4);
    EXPECT_EQ(arrived.All("zone_unlocked", "zone_id"), FromTo(0, starLevel));
    EXPECT_EQ(arrived.GemsLeft(), gems);
    EXPECT_EQ(arrived.Of("global_buff_bought").size(), arrived.Of("gems_payment").size());
    EXPECT_EQ(arrived.Of("quest_interaction").size(), 2 * quests) << "each was completed and rewarded";
    EXPECT_EQ(arrived.Of("window_opened").size(), arrived.Of("window_closed").size());
    for (const char* once : {"loading_start", "loading_end", "level_started", "cloud_save_event"})
        EXPECT_EQ(arrived.Of(once).size(), 1) << once;
}
