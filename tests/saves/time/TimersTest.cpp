#include "engine/world/Application.h"
#include "saves/time/FirstStart.h"
#include "saves/time/MAfkTimer.h"
#include "saves/time/MTimer.h"
#include "saves/time/SavedTimes.h"
#include "support/SavedGame.h"

namespace {

using namespace std::chrono_literals;

struct TimersTest : testing::Test {
    SavedGame game;
    Application& application() { return game.process->application; }
    Clock& clock() { return game.process->clock; }
};

TEST_F(TimersTest, PlayTimeCountsEachSecondAlsoWhileAnAdShows) {
    EXPECT_EQ(game.Get<MTimer>().GetGameTime(), 1); // each start counts one at once
    clock().TimeScale = 0;
    game.Run(10);
    EXPECT_EQ(game.Get<MTimer>().GetGameTime(), 11);
    game.Start();
    EXPECT_EQ(game.Get<MTimer>().GetGameTime(), 12);
    EXPECT_EQ(game.Prefs().GetFloat(PrefKeys::AllGameTime), 12);
}

TEST_F(TimersTest, PlayTimeGoesOnFromACloudCopy) {
    game.Run(10);
    game.Prefs().BlockWriting = true;
    game.Prefs().PopulatePrefValues(PrefKeys::AllGameTime, "float", "5000");
    game.Run(5);
    game.Prefs().BlockWriting = false;
    game.Run(10);
    EXPECT_EQ(game.Get<MTimer>().GetGameTime(), 5010);
    EXPECT_EQ(game.Prefs().GetFloat(PrefKeys::AllGameTime), 5010);
}

TEST_F(TimersTest, MomentsAreSavedWithTheDevicesHourAndReadBackInAnyZone) {
    const std::tuple<int, const char*, int> cases[] = {
        // minutes ahead of UTC, the text, minutes ahead of UTC when it is read
        {180, "03/05/2024 17:07:09 PM +03", 180},   {-300, "03/05/2024 09:07:09 AM -05", 60},
        {-120, "03/05/2024 12:07:09 PM -02", -120}, {330, "03/05/2024 19:37:09 PM +05", 330},
        {-210, "03/05/2024 10:37:09 AM -03", -210}, {600, "03/06/2024 00:07:09 AM +10", 0},
    };
    const Instant moment = std::chrono::sys_days(std::chrono::year(2024) / 3 / 5) + 14h + 7min + 9s;
    for (const auto& [zone, text, laterZone] : cases) {
        Clock clock;
        clock.StartAt(moment, std::chrono::minutes(zone));
        EXPECT_EQ(ParseForSaves(clock, moment), text);
        clock.StartAt(moment + 5h, std::chrono::minutes(laterZone));
        EXPECT_EQ(ParseToTime(clock, text), moment) << text;
    }
    for (const char* text :
         {"", "03/05/2024 14:07:09 AM +03", "02/30/2024 14:07:09 PM +03", "3/5/2024 14:07:09 PM +03"})
        EXPECT_EQ(ParseToTime(clock(), text), clock().Now()) << text;
}

TEST_F(TimersTest, AnEndJustAheadStaysAheadInAnotherZoneWhatHappenedDoesNot) {
    Clock clock;
    clock.StartAt(clock.Now(), 120min);
    const Instant soon = std::chrono::floor<std::chrono::seconds>(clock.Now()) + 40min;
    const std::string text = ParseForSaves(clock, soon);
    clock.StartAt(clock.Now(), -300min);
    EXPECT_EQ(ParseToTimeAhead(clock, text), soon);
    EXPECT_EQ(ParseToTime(clock, text), clock.Now());
}

TEST_F(TimersTest, AMomentMoreThanADayAheadIsForgotten) {
    const std::pair<std::chrono::hours, bool> cases[] = {{25h, true}, {23h, false}, {-48h, false}};
    for (const auto& [ahead, isWrong] : cases) {
        SaveTime(game.Prefs(), clock(), "taken", clock().Now() + ahead);
        EXPECT_EQ(ForgetWrongTime(game.Prefs(), clock(), "taken"), isWrong) << ahead.count();
        EXPECT_EQ(game.Prefs().HasKey("taken"), !isWrong) << ahead.count();
    }
    game.Prefs().DeleteKey("taken");
    EXPECT_FALSE(ForgetWrongTime(game.Prefs(), clock(), "taken"));
}

TEST_F(TimersTest, AClockBeforeTheFirstStartIsWrongUnlessItRunsOn) {
    KeepFirstStart(game.Prefs(), clock());
    EXPECT_FALSE(IsClockBeforeFirstStart(game.Prefs(), clock()));
    clock().Shift(-240h);
    for (int start = 0; start < 3; ++start, clock().Shift(11h)) {
        KeepFirstStart(game.Prefs(), clock());
        EXPECT_TRUE(IsClockBeforeFirstStart(game.Prefs(), clock())) << start;
    }
    KeepFirstStart(game.Prefs(), clock()); // a day later it was the first start that had the wrong one
    EXPECT_FALSE(IsClockBeforeFirstStart(game.Prefs(), clock()));
}

TEST_F(TimersTest, ADateSnapsToTheNearerMidnight) {
    Clock clock;
    clock.StartAt(clock.Now(), 180min);
    const Instant midnight = clock.FromLocal(std::chrono::local_days(std::chrono::year(2024) / 3 / 5));
    const std::pair<std::chrono::seconds, std::chrono::hours> cases[] = {
        {0s, 0h}, {11h + 59min + 59s, 0h}, {12h, 24h}, {23h, 24h}};
    for (const auto& [time, snapped] : cases)
        EXPECT_EQ(GetDateSnappedToDay(clock, midnight + time), midnight + snapped);
}

TEST_F(TimersTest, TimeAwayFromTheGame) {
    EXPECT_EQ(game.Get<MAfkTimer>().GetOfflineTime(), 0);
    application().FocusChanged.Raise(false);
    const Instant left = clock().Now();
    game.process.reset();
    game.process = std::make_unique<Process>(SPLASHVALE_SOURCE_ASSETS);
    game.process->clock.StartAt(left + 2h, 0min);
    AddSaves(*game.process, game.profile, false);
    EXPECT_NEAR(game.Get<MAfkTimer>().GetOfflineTime(), 7200, 1); // saved in whole seconds
}

TEST_F(TimersTest, TimeAwayFromAParkIsTheSameThroughoutAVisit) {
    MAfkTimer& timer = game.Get<MAfkTimer>();
    timer.SaveLevelExitTime("AquaResort");
    clock().Shift(100s);
    const float away = timer.GetLevelOfflineTime("AquaResort");
    EXPECT_NEAR(away, 100, 1);
    clock().Shift(100s);
    timer.SaveLastSeen("AquaResort");
    EXPECT_EQ(timer.GetLevelOfflineTime("AquaResort"), away);
    timer.SaveLevelExitTime("AquaResort");
    EXPECT_NEAR(timer.GetLevelOfflineTime("AquaResort"), 0, 1);
    EXPECT_EQ(timer.GetLevelOfflineTime("never left"), 0);
}

TEST_F(TimersTest, APauseIsReportedUnlessAnAdWasTheReason) {
    std::vector<float> skipped;
    const Subscription listening =
        game.Get<MAfkTimer>().PauseTimeSkipped.Subscribe([&](float seconds) { skipped.push_back(seconds); });
    application().Paused.Raise(true);
    clock().TimeScale = 0;
    clock().Shift(30s);
    application().Paused.Raise(false);
    EXPECT_TRUE(skipped.empty());
    clock().TimeScale = 1;
    application().Paused.Raise(true);
    clock().Shift(60s);
    application().Paused.Raise(false);
    application().Paused.Raise(false);
    EXPECT_EQ(skipped, std::vector{60.f});
    clock().TimeScale = 0;
    application().Paused.Raise(true);
    clock().Shift(8h);
    application().Paused.Raise(false);
    EXPECT_EQ(skipped.back(), 28800.f) << "put away for the night while an ad was on";
}

} // namespace
