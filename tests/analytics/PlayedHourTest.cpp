/*
 * Lets a simulated player spend an hour in the game and checks that the events which reach a real
 * receiver process match what was done. Deeds counts actions from the game's own signals while it
 * runs, and Arrived sums up the received events afterwards. Forms lists the shapes that the
 * catalogue allows, as text that FormOf builds in the same way from received JSON. The order
 * matters: the deeds are read while the park lives, then the game ends, then the batches left in
 * its cache are sent, and then the two sides are compared.
 */
#include <gmock/gmock.h>

#include <fstream>

#include "analytics/AnalyticsGame.h"
#include "analytics/Catalogue.h"
#include "analytics/EventServer.h"
#include "analytics/ads/AdViewType.h"
#include "analytics/ads/MAdsData.h"
#include "analytics/batches/EventBatchCache.h"
#include "analytics/sending/BackgroundEventSender.h"
#include "analytics/settings/TimeProvider.h"
#include "app/game/Game.h"
#include "app/player/SensiblePlayer.h"
#include "assistant/visits/AssistantTimer.h"
#include "core/stats/GameStats.h"
#include "core/stats/LevelStats.h"
#include "economy/buffs/GlobalBuffStats.h"
#include "economy/upgrades/LevelUpgradeSaveLoader.h"
#include "monetisation/offers/OfferWindow.h"
#include "outfits/inventory/MInventory.h"
#include "progression/quests/MLevelQuest.h"
#include "rewards/RewardEvents.h"
#include "rewards/boxes/ChestReward.h"
#include "rewards/boxes/LootBoxInventory.h"
#include "ui/base/MUI.h"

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
            // Builds the same text as FormOf, in the order of the parameters, so a changed order
            // counts as another form. What is neither text nor floating point, a bool too, is
            // ":whole" on both sides.
            std::string form = event.name;
            for (const auto& [name, value] : event.parameters)
                form += ' ' + name +
                        (std::holds_alternative<std::string>(value)                                      ? ":text"
                         : std::holds_alternative<float>(value) || std::holds_alternative<double>(value) ? ":broken"
                                                                                                         : ":whole");
            // Reported events don't hold ab_test yet, but received ones end with it:
            // "zone_unlocked zone_id:whole ab_test:whole".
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

// What the player does, as the game itself knows it.
class Deeds {
public:
    // The handlers below capture this, so a Deeds has to stay where it was made and must not
    // outlive the park. The balance at the start is kept so that gems already there don't count as
    // a gift.
    explicit Deeds(Container& park) : _park(park), _gems(park.Get<GameStats>().HardBalance().Get()) {
        MUI& ui = park.Get<MUI>();
        // Windows that exist already are watched here, those loaded later through the signal
        // below.
        for (const Window* window : ui.AllWindows()) Watch(window);
        _watching.Add(ui._windowLoaderModule.WindowLoaded.Subscribe([this](const Window* window) { Watch(window); }));
        // A rise counts as one gift whatever its size, and spending just moves the mark: 10 to 15
        // adds one, 15 to 5 adds none, 5 to 8 adds one again.
        _watching.Add(park.Get<GameStats>().HardBalance().SubscribeChanges(
            [this](int gems) { _gifts += gems > std::exchange(_gems, gems); }));
        _watching.Add(park.Get<AssistantTimer>().State.SubscribeChanges(
            [this](AssistantState state) { _guests += state == AssistantState::Used; }));
        _watching.Add(park.Get<GlobalBuffStats>().Bought.Subscribe([this] { ++_perks; }));
        // The set is looked at after each piece put on, so it counts at the moment when the last
        // piece completes it.
        _watching.Add(park.Get<MInventory>().AppliedItems().Added.Subscribe([this](auto&&...) {
            ++_worn;
            _wornSets += WearsSet();
        }));
        // A box can be given by either of two signals, and both count as a gift.
        const auto& boxes = park.Get<RewardEvents>().Of<ChestReward::Events>();
        for (const auto* given : {&boxes.EventRewardApplied, &boxes.EventRewardAppliedImmediate})
            _watching.Add(given->Subscribe([this](const LootBoxGrant&) { ++_gifts; }));
        for (const auto& quest : park.Get<MLevelQuest>().CurrentQuests())
            _watching.Add(quest->RewardGot.Subscribe([this](Quest*) { ++_questRewards; }));
        _watching.Add(park.Get<MInventory>().ItemWasUpgraded.Subscribe([this] { ++_improved; }));
        // The signal carries a number of pieces, and each piece counts: salvaging three adds 3.
        _watching.Add(park.Get<MInventory>().Salvaged.Subscribe([this](int pieces) { _salvaged += pieces; }));
    }

    int Gems() const { return _gems; }
    int StarLevel() const { return _park.Get<LevelStats>().StarsLevel.Get(); }
    // The keys are the enumerators' names, which the test compares with the station_name of the
    // events.
    std::map<std::string, int> Levels() const {
        std::map<std::string, int> levels;
        for (const auto& [type, station] : _park.Get<LevelStats>().UpgradedStationStats.Get())
            levels[boost::describe::enum_to_string(type, "")] = station->UpgradedLevelNumber.Get();
        return levels;
    }

    // How often each event has to come.
    std::map<std::string, int> Events(int quests) const {
        static constexpr int TutorialSteps = 22; // the others need windows that this player does without, the investor
                                                 // and the next park
        const auto& inventory = _park.Get<MInventory>();
        const auto& boxes = _park.Get<LootBoxInventory>();
        // Each piece of clothing came as a reward, so those salvaged since are added back: 5
        // items, 2 blueprints and 3 salvaged make 10.
        const int clothes = static_cast<int>(inventory.Items().Count() + inventory.Blueprints().Count()) + _salvaged;
        int upgrades = 0, ads = 0;
        // A station starts at level 1, so level 4 means three upgrades; the max keeps a station at
        // level 0 from taking one away.
        for (const auto& [station, level] : Levels()) upgrades += std::max(level - 1, 0);
        // Goes through the enumerators by reflection, so a new kind of ad is counted without a
        // change here.
        boost::mp11::mp_for_each<boost::describe::describe_enumerators<AdViewType>>(
            [&](const auto& type) { ads += _park.Get<MAdsData>().GetAdNumber(type.name); });
        // Zones count from 0, so star level 3 means four zone_unlocked events. Chests add those
        // got to those opened: with a last index of 7 and 2 still closed that is 2 * 7 - 2 = 12,
        // seven got and five opened. A perk counts twice, as a purchase and as a payment in gems.
        return {
            {"loading_start", 1},
            {"loading_end", 1},
            {"cloud_save_event", 1}, // a guest
            {"level_started", 1},
            {"tutorial_step", TutorialSteps},
            {"zone_unlocked", StarLevel() + 1},
            {"station_upgraded", upgrades},
            {"level_upgraded", static_cast<int>(_park.Get<LevelUpgradeSaveLoader>().GetCompletedUpgrades().size())},
            {"quest_interaction", quests + _questRewards}, // completed, and its reward taken
            {"window_opened", _windows},
            {"window_closed", _windows},
            {"option_built", _looks},
            {"global_buff_bought", _perks},
            {"gems_payment", _perks},
            {"reward", _gifts + clothes},
            {"chest_interaction", 2 * boxes.LastLootBoxIndex() - boxes.LootBoxAmount()}, // got and opened
            {"set_interaction", _wornSets + static_cast<int>(inventory.GrantedSets.Count())},
            {"clothes_interaction", _worn + _improved + _salvaged},
            {"ad_view_interaction", ads}, // offered; the player watches none
            {"income_x2_watched", 1},     // the first one is free
            {"offer_interaction", _offers},
            {"assistant_choice", _guests},
        };
    }

private:
    // A set is three worn pieces that all name the same set; fewer pieces don't count even if they
    // match.
    bool WearsSet() const {
        const auto worn = _park.Get<MInventory>().WornItems();
        return worn.size() == 3 &&
               std::ranges::all_of(worn, [&worn](const auto& item) { return item->Set() == worn.front()->Set(); });
    }
    void Watch(const Window* window) {
        // Opening one of these is not expected to send window_opened or window_closed, so they are
        // left out of _windows.
        static constexpr std::string_view Unreported[] = {"GameScreen",        "FadeScreen",
                                                          "RateUsPopup",       "ItemsOffer",
                                                          "TicketsOfferPopup", "GlobalBuffOneMoreLevel",
                                                          "OutfitsLootScreen", "TravelBoxLevelUpPopup"};
        _watching.Add(window->BaseOpened.Subscribe([this](const Window* opened) {
            // The three counts are independent: a window that is listed above can still count as
            // an offer. The cast also finds classes derived from OfferWindow.
            _windows += !std::ranges::count(Unreported, opened->_windowType().name);
            _looks += opened->_windowType().name == "SkinsWindow";
            _offers += dynamic_cast<const OfferWindow*>(opened) != nullptr;
        }));
    }

    Container& _park;
    int _gems, _gifts = 0, _windows = 0, _looks = 0, _offers = 0, _perks = 0, _worn = 0, _improved = 0, _salvaged = 0,
               _questRewards = 0, _wornSets = 0, _guests = 0;
    // Declared last and so destroyed first, before the counters that the handlers write to.
    Subscriptions _watching;
};

// What arrived, by what it is about.
struct Arrived {
    std::vector<json::object> events;

    // The pointers lead into events, so they hold only as long as this Arrived lives and its
    // events stay unchanged.
    std::vector<const json::object*> Of(const char* name) const {
        std::vector<const json::object*> found;
        for (const json::object& event : events)
            if (event.at("name").as_string() == name) found.push_back(&event.at("parameters").as_object());
        return found;
    }
    std::map<std::string, int> Counts() const {
        std::map<std::string, int> counts;
        for (const json::object& event : events) ++counts[event.at("name").as_string().c_str()];
        for (const json::object* offer : Of("offer_interaction")) // the shop tells of each card that it shows
            counts["offer_interaction"] -= offer->at("interaction_type").as_string() == "ShopView";
        return counts;
    }
    // Replays the gems from the events alone. The sum meets the real balance only if gains and
    // payments were reported with their right amounts, once each.
    std::int64_t GemsLeft() const {
        std::int64_t gems = 0;
        for (const json::object* reward : Of("reward"))
            if (reward->at("type").as_string() == "gems") gems += reward->at("amount").as_int64();
        for (const json::object* payment : Of("gems_payment")) gems -= payment->at("price").as_int64();
        return gems;
    }
    // Sorted, as batches come in any order. Duplicates stay, so an event that was sent twice shows
    // up in the comparison.
    std::vector<std::int64_t> All(const char* name, const char* parameter) const {
        std::vector<std::int64_t> all;
        for (const json::object* event : Of(name)) all.push_back(event->at(parameter).as_int64());
        std::ranges::sort(all);
        return all;
    }
};

// Both ends are included: FromTo(0, 3) gives 0, 1, 2, 3. It is empty if to is below from.
std::vector<std::int64_t> FromTo(int from, int to) {
    std::vector<std::int64_t> all;
    for (int i = from; i <= to; ++i) all.push_back(i);
    return all;
}

} // namespace

TEST(PlayedHour, EachActionArrivesOnceInTheFormOfTheCatalogue) {
    const PassingFolder profile, kept;
    // The temporary stream closes at the end of this statement, so the file is complete before the
    // game starts.
    std::ofstream(profile.path / "remote.json") << R"({"use_meta": false})"; // the deeds are those of the park
    EventServer server(kept.path);
    server.Start();

    const auto quietDay =
        WallClock::Read("2026-03-05 14:07:09 +00:00"); // without live events, which have deeds of their own
    std::map<std::string, int> levels, expected;
    int gems = 0, starLevel = 0;
    {
        Game game({.profile = profile.path, .seed = 1, .clock = quietDay, .analytics = server.Address()});
        game.BeginInPark();
        SensiblePlayer player(game);
        // Made once the park exists and before the first step, so that no deed of the player is
        // missed.
        const Deeds deeds(SensiblePlayer::FindPark(game)->container);
        for (int i = 0; i < 3600 * Clock::StepsPerSecond; ++i) {
            game.Step();
            player.Step();
        }
        // Copied out, because the park that deeds asks ends with this block.
        levels = deeds.Levels();
        gems = deeds.Gems();
        starLevel = deeds.StarLevel();
        expected = deeds.Events(static_cast<int>(player.QuestsDone().size()));
    }

    // The next start would take the rest to the server; this takes as long as the server needs.
    EventProcessorSettings settings;
    settings.Address = server.Address();
    // The folder in which the game left its unsent batches; the sender below works through it.
    settings.CacheDirectory = profile.path / "VtAnalytics";
    settings.SendInterval = 100ms;
    settings.MinSendDelay = 0ms;
    settings.MaxSendDelay = 1ms;
    Clock clock;
    clock.StartAt(quietDay.at, quietDay.zone);
    const TimeProvider time(clock);
    EventBatchCache cache(settings, time);
    {
        const BackgroundEventSender sender(cache, settings, time);
        // An empty folder means that no batch is left to send. Without that the comparisons below
        // would be pointless, so the test stops here.
        ASSERT_TRUE(WaitFor([&] { return std::filesystem::is_empty(settings.CacheDirectory); }));
    }

    const Arrived arrived{server.Events()};
    const std::set<std::string> forms = Forms();
    for (const json::object& event : arrived.events)
        EXPECT_TRUE(forms.contains(FormOf(event))) << "not in the catalogue: " << FormOf(event);
    // The keys are compared too. A kind of which nothing arrived has no entry in Counts, so even
    // an expected 0 doesn't match it: the hour has to bring about the listed kinds.
    EXPECT_EQ(arrived.Counts(), expected);

    std::map<std::string, std::multiset<std::int64_t>> upgrades, expectedUpgrades; // batches come in any order
    for (const json::object* event : arrived.Of("station_upgraded"))
        upgrades[event->at("station_name").as_string().c_str()].insert(event->at("upgrade_level").as_int64());
    // Level 1 isn't bought, so a station at level 4 expects 2, 3 and 4. In a multiset a repeated 3
    // would be seen.
    for (const auto& [station, level] : levels)
        for (int i = 2; i <= level; ++i) expectedUpgrades[station].insert(i);
    EXPECT_EQ(upgrades, expectedUpgrades);
    // Makes sure that the comparison above was not between nearly empty maps.
    EXPECT_GT(upgrades.size(), 4);
    EXPECT_EQ(arrived.All("zone_unlocked", "zone_id"), FromTo(0, starLevel));
    EXPECT_EQ(arrived.GemsLeft(), gems);
}
