/*
 * Moves an event's timer through its states, starting soon, active and inactive, and compares the
 * period that is saved after a move. Tests set the clock, call Load to build the timer as a new
 * park would, and read the result through Saved and Left. A new timer knows its past from the
 * preferences alone, so a second Load stands for a restart after time away, while PlayTo lets the
 * time pass in play.
 */
#include "events/periods/EventTimer.h"

#include <gmock/gmock.h>

#include "core/texts/TimeTexts.h"
#include "events/LiveEventPark.h"
#include "saves/time/SavedTimes.h"

using enum ChallengeEventState;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// Half a day before it, three days of event, three and a half without; the first one lasts a day longer.
struct EventTimerTest : testing::Test, LiveEventPark {
    using TestPark::Run; // not the test's own

    static constexpr EventTimerKeys Keys{"challenge_event_savings_key_since_2_30",
                                         "challenge_event_first_state_passed"};
    // 12 hours, 3 days and 3.5 days add up to 604800 seconds, a whole week, so later events begin
    // on the same weekday at midnight.
    static constexpr std::chrono::seconds Soon{43200}, Active{259200}, Pause{302400};

    Reactive<bool> isLookedAt;
    std::unique_ptr<Subscriptions> lifetime;
    std::unique_ptr<EventEndChecker> checker;
    std::unique_ptr<EventTimer> timer;
    std::vector<ChallengeEventState> passed;
    int begun = 0;

    // The park begins.
    void Load(std::chrono::seconds first = std::chrono::seconds(420),
              std::chrono::days longerBy = std::chrono::days(1)) {
        // Goes first, because the old timer was built on the lifetime and the checker that the
        // next lines replace.
        timer.reset();
        lifetime = std::make_unique<Subscriptions>();
        checker = std::make_unique<EventEndChecker>(isLookedAt, *lifetime);
        timer = std::make_unique<EventTimer>(
            *game, process->clock, Prefs(), Keys, *lifetime, *checker,
            EventTimings{{StartingSoon, Soon}, {ChallengeEventState::Active, Active}, {Inactive, Pause}},
            FirstEventTimings{first, longerBy});
        passed.clear();
        lifetime->Add(
            timer->StatePassedOffline.Subscribe([this](ChallengeEventState state) { passed.push_back(state); }));
        lifetime->Add(timer->NewEventComing.Subscribe([this] { ++begun; }));
        // States that ran out while the player was away are reported in here, so the subscriptions
        // have to stand before it.
        timer->OnAwake();
    }
    std::string Left() { return FormatTimeEV4Max2(static_cast<float>(timer->RemainingTime().Get())); }
    std::string Saved() { return Told(*LoadPeriod(Prefs(), process->clock, Keys.period)); }
};

TEST_F(EventTimerTest, BeginsSoonForANewPlayerAndThenTurnsRoundByWholeDays) {
    SetClock("2025-03-10 14:20");
    Load();
    EXPECT_EQ(timer->RemainingTime().Get(), 420);
    EXPECT_EQ(Left(), "7m");
    EXPECT_EQ(
        Prefs().GetString(Keys.period),
        R"({"_wasActiveYet":false,"_isStateFixed":false,"_actualTimerLogic":1,"_startDateTime":"03/10/2025 14:20:00 PM +00","_endDateTime":"03/10/2025 14:27:00 PM +00","_eventState":1})");
    PlayTo("2025-03-10 14:27");
    // It began at 14:27 but is dated back to midnight; its 3 days and the extra one make 4, up to
    // 03/14.
    EXPECT_EQ(Saved(), "Active 03/10 00:00 to 03/14 00:00");
    EXPECT_NEAR(timer->RemainingTime().Get(), 293580, 2);
    EXPECT_EQ(Left(), "3d 9h");
    for (const char* expected : {"Inactive 03/14 00:00 to 03/17 12:00", "StartingSoon 03/17 12:00 to 03/18 00:00",
                                 "Active 03/18 00:00 to 03/21 00:00", "Inactive 03/21 00:00 to 03/24 12:00"}) {
        // Jumps to the end of the state, rounded to whole seconds; the 1.1 seconds run after it
        // let the timer notice.
        process->clock.Shift(std::chrono::seconds(std::lround(timer->RemainingTime().Get())));
        Run(1.1);
        EXPECT_EQ(Saved(), expected);
    }
    EXPECT_EQ(begun, 2);
}

TEST_F(EventTimerTest, ADeveloperLetsItBeginSoonFromMidnightOrNoonOn) {
    for (const auto& [now, begins] : {std::pair("2025-03-10 09:20", "StartingSoon 03/10 00:00 to 03/10 00:07"),
                                      std::pair("2025-03-10 14:20", "StartingSoon 03/10 12:00 to 03/11 00:00")}) {
        SetClock(now);
        Load();
        // Starts at the last midnight or noon: 00:00 for 09:20, 12:00 for 14:20. The first pass
        // lasts the 420 seconds of a first event, the second, which goes on with the same
        // preferences, the 12 hours of Soon.
        timer->ForceStateForDebug(StartingSoon);
        EXPECT_EQ(Saved(), begins);
    }
}

TEST_F(EventTimerTest, FindsItsPlaceAfterAnyTimeAway) {
    SetClock("2025-03-10 14:20");
    Load();
    SetClock("2025-03-20 10:00");
    Load();
    // The seven minutes, the event up to 03/14, the pause up to 03/17 12:00 and the half day up to
    // 03/18 ran out unseen. From 10:00 on 03/20 to the end at midnight 14 hours are left.
    EXPECT_THAT(passed, ElementsAre(StartingSoon, ChallengeEventState::Active, Inactive, StartingSoon));
    EXPECT_EQ(Saved(), "Active 03/18 00:00 to 03/21 00:00");
    EXPECT_EQ(Left(), "14h");

    const std::string saved = Prefs().GetString(Keys.period);
    for (const std::chrono::hours zone :
         {std::chrono::hours(-5), std::chrono::hours(9)}) { // the same days where the player is now
        Prefs().SetString(Keys.period, saved);
        SetClock("2025-03-19 08:00", zone);
        Load();
        EXPECT_THAT(passed, IsEmpty());
        EXPECT_EQ(Saved(), "Active 03/18 00:00 to 03/21 00:00") << zone.count();
    }
}

TEST_F(EventTimerTest, NoRestartChangesWhatIsSaved) {
    SetClock("2025-03-10 14:20");
    Load();
    std::string before = Saved();
    for (int hour = 0; hour < 40 * 24; ++hour) {
        process->clock.Shift(std::chrono::hours(1));
        Load();
        const std::string now = Saved();
        // The saved period may change exactly when a state has passed, and a second Load at the
        // same hour may change nothing.
        EXPECT_EQ(now == before, passed.empty()) << before << " became " << now;
        Load();
        EXPECT_EQ(Saved(), now);
        before = now;
    }
    EXPECT_EQ(before, "Inactive 04/18 00:00 to 04/21 12:00"); // as for somebody who played on
}

// The first event counts from the day on which the player saw it begin, or saw it at all.
TEST_F(EventTimerTest, AFirstOneThatBeginsAtMidnightLastsAsLong) {
    SetClock("2025-03-10 23:55");
    Load();
    PlayTo("2025-03-11 00:02");
    EXPECT_EQ(Saved(), "Active 03/11 00:00 to 03/15 00:00");

    // Without these two keys the player is new again. This time he is away at 00:02, so the event
    // counts from 03/10, the day of his first visit.
    for (const std::string_view key : {Keys.period, Keys.passedStates}) Prefs().DeleteKey(key);
    SetClock("2025-03-10 23:55");
    Load();
    SetClock("2025-03-11 08:00");
    Load();
    EXPECT_EQ(Saved(), "Active 03/10 00:00 to 03/14 00:00");
}

// Days have 24 hours where the clock says so, whatever the sun does.
TEST_F(EventTimerTest, SummerTimeTakesNothingAway) {
    setenv("TZ", "Europe/Berlin", 1);
    tzset();
    const auto setClock = [this](const char* text) {
        // Has to come before FromLocal, which reads the text in the zone that the clock has by
        // then.
        process->clock.StartAt({}, std::nullopt); // the zone of where the player is
        process->clock.StartAt(process->clock.FromLocal(Moment(text)), std::nullopt);
    };
    setClock("2025-03-20 14:20");
    Load();
    setClock("2025-03-28 10:00");
    Load();
    EXPECT_EQ(Saved(), "Active 03/28 00:00 to 03/31 00:00");
    const std::string saved = Prefs().GetString(Keys.period);
    EXPECT_THAT(saved, testing::HasSubstr("03/28/2025 00:00:00 AM +01"));
    EXPECT_THAT(saved, testing::HasSubstr("03/31/2025 00:00:00 AM +02"));
    setClock("2025-03-29 12:00");
    Load();
    // From noon on 03/29 to midnight before 03/31 the clock shows 36 hours, though only 35 pass,
    // as Berlin skips one on 03/30.
    EXPECT_EQ(Left(), "1d 12h");
    setClock("2025-03-30 12:00");
    Load();
    EXPECT_EQ(Prefs().GetString(Keys.period), saved);
    // The zone belongs to the whole process, so it is given back for later tests. The checks above
    // are EXPECTs, which do not leave the test early.
    unsetenv("TZ");
    tzset();
}

TEST_F(EventTimerTest, EndsNothingBeforeThePlayersEyes) {
    SetClock("2025-03-10 14:20");
    Load();
    PlayTo("2025-03-10 14:27");
    PlayTo("2025-03-13 23:59");
    isLookedAt.Set(true);
    PlayTo("2025-03-14 00:02");
    EXPECT_EQ(Left(), "0s");
    EXPECT_EQ(timer->CurrentEventState().Get(), ChallengeEventState::Active);
    ComeBackAt("2025-03-14 00:05"); // in place of the switch that waited
    EXPECT_EQ(timer->CurrentEventState().Get(), ChallengeEventState::Active);
    PlayTo("2025-03-14 00:10");
    isLookedAt.Set(false);
    // The timer and the return both asked for the switch, but it happens once. The pause counts
    // from 03/14 00:00, when the event was due to end, not from 00:10.
    EXPECT_THAT(passed, ElementsAre(ChallengeEventState::Active));
    EXPECT_EQ(Saved(), "Inactive 03/14 00:00 to 03/17 12:00");
}

TEST_F(EventTimerTest, AClockThatWasSetBackWipesNothing) {
    SetClock("2025-03-10 14:20");
    Load();
    PlayTo("2025-03-10 14:27");
    for (const char* back : {"2025-03-09 20:00", "2025-01-01 12:00"}) {
        SetClock(back);
        Load();
        EXPECT_THAT(passed, IsEmpty());
        EXPECT_EQ(timer->CurrentEventState().Get(), ChallengeEventState::Active);
        // From 2025-01-01 the saved end is more than 71 days off, so the time left has to be
        // limited and not just subtracted.
        EXPECT_LE(timer->RemainingTime().Get(), 5 * 86400);
    }
    const std::string saved = Saved();
    // Saved while the clock still stands at 2025-01-01, the second date of the loop, so 1970 lies
    // before the first session.
    SaveTime(Prefs(), process->clock, PrefKeys::FirstSessionDateTime);
    SetClock("1970-01-01 12:00"); // before the player's first start no clock is right
    Load();
    Run(2);
    EXPECT_EQ(timer->CurrentEventState().Get(), ChallengeEventState::Active);
    EXPECT_EQ(Saved(), saved);
}

TEST_F(EventTimerTest, TakesOverWhatTheCalendarBegan) {
    SetClock("2025-03-12 10:00");
    SavePassedStates(Prefs(), Keys.passedStates, AllStatesPassed);
    // A period of seven days under the calendar's logic, longer than the three days of Active. It
    // keeps its own end, and the timer's pause of 3.5 days follows from there, up to 03/20 12:00.
    SavePeriod(Prefs(), process->clock, Keys.period,
               {Moment("2025-03-10 0:0"), Moment("2025-03-17 0:0"), ChallengeEventState::Active,
                EventTimerLogic::Calendar, true, true});
    Load();
    EXPECT_EQ(Saved(), "Active 03/10 00:00 to 03/17 00:00");
    PlayTo("2025-03-17 00:00");
    EXPECT_EQ(Saved(), "Inactive 03/17 00:00 to 03/20 12:00");
}

} // namespace
