/*
 * Runs the analytics client against a running server and checks that each numbered event arrives
 * exactly once, whatever happens to the server, the disk or the game in between. Events go from
 * the client into batch files in the cache folder and from there to the server, and a file
 * disappears once its batch is delivered. Send numbers the events and ExpectAllOnce compares these
 * numbers with what arrived, while the tests kill, freeze or misdirect the server. Settings are
 * handed over in Start, so a test changes them before it. The last test drives EventBatchCache
 * alone.
 */
#include <gmock/gmock.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <fstream>
#include <regex>

#include "analytics/EventServer.h"
#include "analytics/client/VantrellAnalyticsProvider.h"
#include "analytics/wire/EventSerializer.h"
#include "engine/world/Application.h"
#include "saves/SaveStore.h"
#include "support/LogLines.h"
#include "support/PassingFolder.h"

using namespace std::chrono_literals;
namespace fs = std::filesystem;

namespace {

// The client in a hurry, and the server that a studio runs.
struct AnalyticsClient : testing::Test {
    // Members are destroyed in reverse order, so the client goes before the store, the application
    // and the clock that it was given, and the folder goes last.
    PassingFolder folder;
    SaveStore store{folder.path, false};
    Application application;
    Clock clock;
    EventServer server{folder.path};
    EventProcessorSettings settings;
    std::unique_ptr<VantrellAnalyticsProvider> client;

    AnalyticsClient() {
        settings.ApiKey = "key";
        settings.CacheDirectory = folder.path / "VtAnalytics";
        settings.CacheInterval = 20ms;
        settings.SendInterval = 100ms;
        settings.MinSendDelay = 0ms;
        settings.MaxSendDelay = 1ms;
        server.Start();
        // The address is read only here, so a server that a test kills and starts again must come
        // back at the same one.
        settings.Address = server.Address();
    }
    void Start() {
        // The old client must be gone before the new one is built. The assignment below alone
        // would construct the new one first, and both would work on the same cache folder.
        client.reset();
        const EventProcessor::Origin origin{.platform = "Linux", .device = {}, .app = {}, .userFirstTouch = {}};
        client = std::make_unique<VantrellAnalyticsProvider>(
            settings, origin, VantrellAnalyticsProvider::User{"user", "pseudo"}, application, clock, store);
    }
    void Send(int events) {
        for (int i = 0; i < events; ++i) client->SendEvent("event", {{"number", ++sent}});
    }
    std::vector<fs::path> Files() const {
        std::vector<fs::path> files;
        // With an error code a folder that doesn't exist yet gives an empty list instead of an
        // exception.
        std::error_code isMissing;
        for (const auto& file : fs::directory_iterator(settings.CacheDirectory, isMissing)) files.push_back(file);
        return files;
    }
    // Compares with all numbers since the test began, not just those of the last Send. The order
    // is free, as batches may overtake each other, but a missing number or a second copy fails.
    void ExpectAllOnce() const {
        std::vector<std::int64_t> arrived, expected;
        for (const auto& event : server.AwaitEvents(static_cast<std::size_t>(sent)))
            arrived.push_back(event.at("parameters").at("number").as_int64());
        for (int i = 1; i <= sent; ++i) expected.push_back(i);
        EXPECT_THAT(arrived, testing::UnorderedElementsAreArray(expected));
    }
    static double SecondsOf(const std::function<void()>& run) {
        const auto began = std::chrono::steady_clock::now();
        run();
        return std::chrono::duration<double>(std::chrono::steady_clock::now() - began).count();
    }

    // The number of the last event sent. It goes on counting over restarts of the client and the
    // server, so that the numbers run from 1 without a gap.
    int sent = 0;
};

} // namespace

TEST_F(AnalyticsClient, KeepsTenEventsAFileUntilTheyAreSent) {
    server.Kill();
    // Long enough that the timer writes nothing during the test: of 11 events the first ten fill
    // one file, and the eleventh is written only because the focus is lost.
    settings.CacheInterval = 1min;
    Start();
    Send(11);
    application.FocusChanged.Raise(false);
    ASSERT_EQ(Files().size(), 2);
    for (const fs::path& file : Files())
        EXPECT_TRUE(std::regex_match(file.filename().string(), std::regex(R"(\d{4}(-\d\d){5}_[0-9a-f]{32})"))) << file;
    server.Start({"--key", "key"});
    ExpectAllOnce();
    EXPECT_TRUE(WaitFor([this] { return Files().empty(); }));
    std::vector<std::size_t> sizes;
    for (const auto& batch : server.Batches()) {
        sizes.push_back(batch.at("events").as_array().size());
        EXPECT_EQ(batch.at("version").as_string(), "0.2.1");
        EXPECT_EQ(batch.at("platform").as_string(), "LINUX");
    }
    EXPECT_THAT(sizes, testing::UnorderedElementsAre(10, 1));
}

TEST_F(AnalyticsClient, BringsEachEventOnceWhateverTheServerDoes) {
    Start();
    Send(15);
    ExpectAllOnce();
    for (const char* fault : {"503", "500", "rubbish"}) {
        SCOPED_TRACE(fault);
        server.Kill();
        server.Start({"--answer", fault});
        Send(15);
        // Time for about three passes at a SendInterval of 100ms, so that the client does meet the
        // fault and has to keep its files.
        std::this_thread::sleep_for(300ms);
        EXPECT_FALSE(Files().empty());
        server.Kill();
        server.Start();
        // The events received before the server was killed count too: 30 after the first fault,
        // then 45 and 60. So the server's record has to outlast its process.
        ExpectAllOnce();
    }
    server.Freeze(true);
    Send(15);
    std::this_thread::sleep_for(300ms);
    server.Freeze(false);
    ExpectAllOnce();
}

TEST_F(AnalyticsClient, TriesThreeTimesAndThenWaitsForTheNextPass) {
    server.Kill();
    Start();
    Send(1);
    // Destroying the client leaves its one event in a file, which the next client finds when it
    // starts.
    client.reset();
    server.Start({"--answer", "503"});
    // The next pass must lie beyond the one second waited below, or its attempts would be counted
    // with the first three.
    settings.SendInterval = 3s;
    Start();
    EXPECT_TRUE(WaitFor([this] { return server.Refusals() == 3; }));
    std::this_thread::sleep_for(1s); // longer than between two of them
    EXPECT_EQ(server.Refusals(), 3);
    EXPECT_EQ(Files().size(), 1);
    server.Kill();
    server.Start();
    ExpectAllOnce();
}

TEST_F(AnalyticsClient, ABatchWhoseAnswerWasLostIsShownOnce) {
    server.Kill();
    Start();
    Send(3);
    client.reset();
    const fs::path copy = folder.path / "copy";
    fs::copy(settings.CacheDirectory, copy);
    server.Start();
    Start();
    EXPECT_TRUE(WaitFor([this] { return Files().empty(); }));
    // The client has to stop before the files are put back, or it could send them while they are
    // still being copied. The folder must be empty as well, since fs::copy fails on a file that
    // exists.
    client.reset();

    fs::copy(copy, settings.CacheDirectory); // as if nobody had confirmed it
    // A new server process can't know the batch from memory, so it has to recognise it by what it
    // has stored. Otherwise six events would be there instead of three.
    server.Kill();
    server.Start();
    Start();
    EXPECT_TRUE(WaitFor([this] { return Files().empty(); }));
    ExpectAllOnce();
}

TEST_F(AnalyticsClient, AGameKilledWhileItWritesLeavesWholeBatches) {
    static constexpr int Kills = 12;
    server.Kill();
    for (int kill = 0; kill < Kills; ++kill) {
        const std::size_t before = Files().size();
        // Only the calling thread lives on in the child, so the child builds a cache and a
        // processor of its own. Its loop never ends, which keeps it from running on into the rest
        // of the test.
        const pid_t game = fork();
        if (game == 0) {
            // This changes the child's copy alone; the parent keeps its 20ms.
            settings.CacheInterval = 1ms;
            const TimeProvider time(clock);
            EventBatchCache cache(settings, time);
            EventProcessor processor(settings, cache, {});
            processor.SetUserId("user", "pseudo");
            for (int number = 1;; ++number) {
                processor.AddEvent({.Time = clock.Now(),
                                    .Name = "event",
                                    .Parameters = {{"game", kill}, {"number", number}},
                                    .UserProperties = {}});
                usleep(100);
            }
        }
        EXPECT_TRUE(WaitFor([&] { return Files().size() > before + 5; }));
        // Moves the kill from 0 to 1870 microseconds after the check, in steps of 170, so that
        // with a write each millisecond it hits different moments of the writing.
        usleep(static_cast<unsigned>(kill * 170));
        ::kill(game, SIGKILL);
        // Once the child is reaped it writes no more, so the next round starts from a settled
        // number of files.
        waitpid(game, nullptr, 0);
    }
    server.Start();
    Start();
    EXPECT_TRUE(WaitFor([this] { return Files().empty(); })) << "a damaged one would stay";
    std::map<std::int64_t, std::set<std::int64_t>> numbers;
    const auto events = server.Events();
    for (const auto& event : events)
        numbers[event.at("parameters").at("game").as_int64()].insert(event.at("parameters").at("number").as_int64());
    std::size_t last = 0;
    // If a game's events arrived without a gap, its highest number is also their count. Two games
    // that got to 40 and 55 must give 95 events: a gap makes it fewer, a duplicate more.
    for (const auto& [game, arrived] : numbers) last += static_cast<std::size_t>(*arrived.rbegin());
    EXPECT_EQ(numbers.size(), Kills);
    EXPECT_EQ(events.size(), last) << "up to the last that was written each is there, and once";
}

TEST_F(AnalyticsClient, SendsWhatTheLastRunLeftButNothingThatIsDamaged) {
    settings.Address = "http://localhost:1"; // nobody
    Start();
    Send(25);
    client.reset();
    // 25 events at ten a file make at least 10, 10 and 5.
    ASSERT_GE(Files().size(), 3); // more on a slow machine
    const std::string cut = "2026-03-05-00-00-00_cut", empty = "2026-03-05-00-00-00_empty";
    std::ofstream(settings.CacheDirectory / empty);
    fs::copy_file(Files()[0], settings.CacheDirectory / cut);
    fs::resize_file(settings.CacheDirectory / cut, 100);
    settings.Address = server.Address();
    Start();
    ExpectAllOnce();
    // The two files that are left are the damaged ones: they are neither sent nor deleted, and
    // they don't hold up the others.
    EXPECT_TRUE(WaitFor([this] { return Files().size() == 2; }));
}

TEST_F(AnalyticsClient, SendsFromMemoryWhenTheDiskIsFull) {
    const LogLines log;
    // Each write to /dev/full fails for lack of space, so whatever is written under this name
    // fails as on a full disk. The link has to be there before the client starts.
    fs::create_symlink("/dev/full", settings.CacheDirectory.string() + ".part");
    Start();
    Send(15);
    ExpectAllOnce();
    client.reset();
    EXPECT_TRUE(log.Has("[EventBatchCache] Failed to serialize and save events for batch, discarded"));
}

TEST_F(AnalyticsClient, NeverKeepsThePlayerWaitingForLong) {
    server.Freeze(true);
    Start();
    EXPECT_LT(SecondsOf([this] { Send(1'000); }), 2);
    std::this_thread::sleep_for(100ms);                                         // a call hangs
    EXPECT_LT(SecondsOf([this] { application.FocusChanged.Raise(false); }), 2); // one, on an idle machine
    EXPECT_LT(SecondsOf([this] { client.reset(); }), 2);
    // Nothing was confirmed, so 1'000 events at ten a file must all still be there. The timer may
    // have cut some batches short, which gives more files.
    EXPECT_GE(Files().size(), 100);
}

TEST_F(AnalyticsClient, NewIdsBeginANewBatch) {
    Start();
    Send(4);
    client->SetUserId({"user", "other"});
    Send(1);
    client->SetUserId({"user", "other"});
    Send(1);
    ExpectAllOnce();
    std::map<std::string, std::size_t> events;
    // The timer may split the events of one player over several batches, so they are added up for
    // each id. Setting the same ids a second time must not lose or move any.
    for (const auto& batch : server.Batches())
        events[batch.at("pseudo_user").as_string().c_str()] += batch.at("events").as_array().size();
    EXPECT_EQ(events, (std::map<std::string, std::size_t>{{"pseudo", 4}, {"other", 2}}));
    EXPECT_THROW(client->SetUserId({" ", "pseudo"}), std::invalid_argument);
    EXPECT_THROW(client->SetUserId({"user", std::string(65, 'x')}), std::invalid_argument);
}

TEST_F(AnalyticsClient, KeepsEventsWithinWhatTheServerTakes) {
    const LogLines log;
    Start();
    // Name and value are each one character longer than the 40 and 100 that arrive. With the 28
    // below there are 30 parameters, five too many.
    EventParameters parameters{{std::string(41, 'p'), std::string(101, 'v')}, {" ", 1}};
    for (int i = 0; i < 28; ++i) parameters.push_back({"p" + std::to_string(i), i});
    // The count is checked as each property is added, which is why the log speaks of 27 and not of
    // 30.
    for (int i = 0; i < 30; ++i) client->SetUserProperty("property " + std::to_string(i), std::string(37, 'v'));
    client->SendEvent(std::string(41, 'e'), parameters);
    client->SendEvent("", {});
    auto events = server.AwaitEvents(2);
    ASSERT_EQ(events.size(), 2);
    if (events[0].at("name") == "EmptyName") std::swap(events[0], events[1]); // two batches come in any order
    EXPECT_EQ(events[0].at("name").as_string(), std::string(40, 'e'));
    EXPECT_EQ(events[0].at("parameters").as_object().size(), 24); // 25, of which one had no name
    EXPECT_EQ(events[0].at("parameters").at(std::string(40, 'p')).as_string(), std::string(100, 'v'));
    EXPECT_EQ(events[0].at("user_properties").as_object().size(), 26);
    EXPECT_EQ(events[0].at("user_properties").at("property 0").as_string(), std::string(36, 'v'));
    EXPECT_EQ(events[1].at("name").as_string(), "EmptyName");
    client.reset();
    EXPECT_TRUE(log.Has("exceeds max length: 41 > 40. Will be trimmed."));
    EXPECT_TRUE(log.Has("parameter count exceeds max: 30 > 25. Removing redundant parameters"));
    EXPECT_TRUE(log.Has("User Property count exceeds max: 27 > 26."));
}

TEST_F(AnalyticsClient, CountsStartsAndReturnsAfterMoreThanTwoMinutes) {
    Start();
    const auto leaveFor = [this](std::chrono::microseconds time) {
        application.FocusChanged.Raise(false);
        clock.Shift(time);
        application.FocusChanged.Raise(true);
        Send(1);
    };
    // Exactly two minutes still belong to session 1, one microsecond more begins session 2, and
    // the new client counts as session 3.
    leaveFor(2min);
    leaveFor(2min + 1us);
    Start();
    Send(1);
    std::vector<std::int64_t> sessions;
    for (const auto& event : server.AwaitEvents(3))
        sessions.push_back(event.at("user_properties").at("ga_session_number").as_int64());
    EXPECT_THAT(sessions, testing::UnorderedElementsAre(1, 2, 3));
    // The clock has moved on by more than four minutes and the client was built anew, yet the
    // first touch stays where it was.
    for (const auto& batch : server.Batches())
        EXPECT_TRUE(batch.at("first_touch").as_string().starts_with("2026-03-05 00:00:00"));
}

TEST(EventBatchCache, ThrowsAwayWhatIsTooOldTooMuchOrTooLarge) {
    const LogLines log;
    const PassingFolder folder;
    EventProcessorSettings settings;
    settings.CacheDirectory = folder.path;
    settings.MaxDiskCacheSize = 1'000;
    const Clock clock;
    const TimeProvider time(clock);
    EventBatchCache cache(settings, time);
    const auto put = [&](const std::string& name, std::size_t size) {
        std::ofstream(folder.path / name) << std::string(size, 'x');
    };
    const auto left = [&] {
        std::vector<std::string> names;
        for (const auto& file : fs::directory_iterator(folder.path)) names.push_back(file.path().filename());
        return names;
    };
    using testing::UnorderedElementsAre;
    // The files are all written now, so their age can only come from their names. At midnight of
    // the fifth this one is three days and a second old and goes, while the next is a second short
    // of three days and stays.
    put("2026-03-01-23-59-59_f", 10);
    put("2026-03-02-00-00-01_a", 499);
    put("2026-03-03-00-00-00_a", 500);
    cache.Cleanup(); // at midnight of the fifth
    EXPECT_THAT(left(), UnorderedElementsAre("2026-03-02-00-00-01_a", "2026-03-03-00-00-00_a"));
    // 499 and 500 bytes were below the limit of 1'000, but this one byte reaches it, so the oldest
    // file goes and 501 bytes remain.
    put("2026-03-04-00-00-00_a", 1);
    cache.Cleanup();
    EXPECT_THAT(left(), UnorderedElementsAre("2026-03-03-00-00-00_a", "2026-03-04-00-00-00_a"));

    EventBatchDto batch{.BatchId = "",
                        .UserId = "",
                        .UserPseudoId = "",
                        .CreatedDateTime = clock.Now(),
                        .Events = {},
                        .Platform = "",
                        .Device = {},
                        .App = {},
                        .UserFirstTouch = {}};
    std::string chance; // nothing that could be compressed
    for (std::minstd_rand random; chance.size() < 10'300;) chance += static_cast<char>(random());
    batch.Events = {{.Time = clock.Now(), .Name = chance, .Parameters = {}, .UserProperties = {}}};
    // Shortens the name until the batch fits the size. It can only shrink, so the larger size has
    // to be saved first.
    const auto saveWith = [&](std::size_t size) {
        while (EventSerializer::Serialize(batch).size() > size) batch.Events[0].Name.pop_back();
        cache.Save({batch}, {});
    };
    saveWith(10'241);
    EXPECT_TRUE(log.Has("Event data exceeds max length: 10241 > 10240"));
    // The batch that is one byte too large leaves no file, while the one of exactly 10'240 does.
    // Save doesn't apply the limit of 1'000 for the folder; that is left to Cleanup.
    EXPECT_EQ(left().size(), 2);
    saveWith(10'240);
    EXPECT_EQ(left().size(), 3);
}
