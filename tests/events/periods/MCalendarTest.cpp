/*
 * Sets up an event calendar with two bare events and compares the period each has saved, as text,
 * at chosen local times. A Visit puts a plan of days into the remote settings, sets the clock and
 * begins both events; the tests then play on, come back after a while or carry the saves into a
 * new visit. The plan's 28 days repeat from 2024-01-01, so each expected date can be found by
 * counting weeks from there.
 */
#include "events/periods/MCalendar.h"

#include <gmock/gmock.h>

#include "events/LiveEventPark.h"
#include "saves/time/SavedTimes.h"

using enum ChallengeEventState;
using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

struct AnyEvent : MGameEvent {
    ConcreteCalendarEventType type = ConcreteCalendarEventType::Challenge;
    // Handed to the timer in Begin; while it is true, an Active period stays on past its end.
    Reactive<bool> isLookedAt;
    std::vector<ChallengeEventState> passed;
    bool isAwake = false;

    ConcreteCalendarEventType Type() const override { return type; }
    // Uses the timer that Begin makes, so Begin must have run before the event is woken.
    void InvokeModulesAwake() override {
        Timer().OnAwake();
        isAwake = true;
    }
    void Begin(ConcreteCalendarEventType as, const EventTimerKeys& keys) {
        type = as;
        GameEventConfig config;
        // Twelve hours, three days and four days. With a calendar the twelve hours still show, as
        // in the notice from 03/16 12:00 for 03/17, but Active lasts the seven days of a cell.
        config._timings = {{StartingSoon, 43200}, {Active, 259200}, {Inactive, 345600}};
        MakeTimer({keys, {}}, config, isLookedAt);
        _lifetimeDisposables.Add(
            Timer().StatePassedOffline.Subscribe([this](ChallengeEventState state) { passed.push_back(state); }));
    }
    std::string Now() const { return CalendarTimer()->SavedData() ? Told(*CalendarTimer()->SavedData()) : "nothing"; }
};
BOOST_DESCRIBE_STRUCT(AnyEvent, (), ())

constexpr const char* Challenge = "[0]";
// The active cells go to the challenge (0) and the candy shop (2) by turns, and the turns run on
// from one 28 days to the next.
constexpr const char* InTurn = "[0,2]";
// 2025-02-24 is day 420 from 2024-01-01, or 15 times 28, so the active weeks of that round begin
// on 03/03 and 03/17.
constexpr const char* WeeklyCells =
    R"([{"IsActive":false,"DayAmount":7},{"IsActive":true,"DayAmount":7},{"IsActive":false,"DayAmount":7},{"IsActive":true,"DayAmount":7}])";
// The last week of a round and the first of the next are both active, so two events meet without a
// gap, on 03/24 for example.
constexpr const char* TouchingCells =
    R"([{"IsActive":true,"DayAmount":7},{"IsActive":false,"DayAmount":14},{"IsActive":true,"DayAmount":7}])";

struct Calendar {
    const char* order;
    const char* cells;
};

struct Visit : LiveEventPark {
    AnyEvent& challenge;
    AnyEvent& candyShop;

    // All events that the order lacks have days of their own, which don't matter here.
    static Remotes With(const Calendar& plan) {
        const std::string rest = plan.order == std::string(Challenge) ? "[1,2]" : "[1]";
        return {
            {"use_calendar", "true"},
            {"calendar_config", fmt::format(R"({{"_configVersion":1,"_calendarDays":28,"_typeConfigurations":[)"
                                            R"({{"EventsType":1,"CalendarEventsOrder":{},"DayConfigurations":{}}},)"
                                            R"({{"EventsType":0,"CalendarEventsOrder":{},"DayConfigurations":{}}}]}})",
                                            plan.order, plan.cells, rest, WeeklyCells)}};
    }
    AnyEvent& Add(const char* name) { return scene->Root().AddChild(name).Add<AnyEvent>(); }

    explicit Visit(const Calendar& plan)
        : LiveEventPark(With(plan)), challenge(Add("Challenge")), candyShop(Add("CandyShop")) {}
    void Begin(const std::string& now) {
        SetClock(now);
        BeginNow();
    }
    void BeginNow() {
        challenge.Begin(ConcreteCalendarEventType::Challenge,
                        {"challenge_event_savings_key_since_2_30", "challenge_event_first_state_passed"});
        candyShop.Begin(ConcreteCalendarEventType::CandyShop,
                        {"CandyShopEventSavingsDay_since_2_30", "CandyShopEventFirstStatePassed_since_2_30"});
        // Comes last, when both timers are made, as waking an event uses its timer.
        game->StarsAmountInitialized.Set(true);
    }
};

TEST(MCalendarTest, TheEventsOfAGroupTakeTurns) {
    Visit visit({InTurn, WeeklyCells});
    visit.Begin("2025-03-10 14:20");
    // The challenge had the week from 03/03 and gets the one from 03/31, since 03/17 is the candy
    // shop's; its pause ends twelve hours before.
    EXPECT_EQ(visit.challenge.Now(), "Inactive 03/10 00:00 to 03/30 12:00");
    EXPECT_EQ(visit.candyShop.Now(), "Inactive 02/24 00:00 to 03/16 12:00");
    EXPECT_TRUE(visit.challenge.isAwake);
    visit.PlayTo("2025-03-16 12:00");
    EXPECT_EQ(visit.candyShop.Now(), "StartingSoon 03/16 12:00 to 03/17 00:00");
    visit.PlayTo("2025-03-17 00:00");
    EXPECT_EQ(visit.candyShop.Now(), "Active 03/17 00:00 to 03/24 00:00");
    EXPECT_EQ(visit.challenge.Now(), "Inactive 03/10 00:00 to 03/30 12:00");
}

TEST(MCalendarTest, AnEventHasOnlyItsFirstTurn) {
    // Three turns share two active weeks a round: 03/03 is the first turn, 03/17 the second, 03/31
    // the third. The challenge doesn't run in the third, though named there, but waits for 04/14,
    // when the order starts again.
    Visit visit({"[0,2,0]", WeeklyCells});
    visit.Begin("2025-04-01 09:00"); // on the days of the third turn
    EXPECT_EQ(visit.challenge.Now(), "Inactive 03/10 00:00 to 04/13 12:00");
    EXPECT_EQ(visit.candyShop.Now(), "Inactive 03/24 00:00 to 04/27 12:00");
}

TEST(MCalendarTest, APlayersFirstEventIsAnnouncedAndNeverLastsMinutes) {
    Visit visit({Challenge, WeeklyCells});
    visit.Begin("2025-04-01 09:00");
    // The week began on 03/31, but a new player first gets two minutes of notice; after them the
    // period has the plan's own bounds.
    EXPECT_EQ(visit.challenge.Now(), "StartingSoon 04/01 09:00 to 04/01 09:02");
    visit.PlayTo("2025-04-01 09:02");
    EXPECT_EQ(visit.challenge.Now(), "Active 03/31 00:00 to 04/07 00:00");

    const std::pair<const char*, const char*> pauses[] = {{Challenge, "Inactive 04/07 00:00 to 04/13 12:00"},
                                                          {InTurn, "Inactive 04/07 00:00 to 04/27 12:00"}};
    for (const auto& [order, pause] : pauses) {
        Visit late({order, WeeklyCells});
        // With half an hour left the event isn't begun any more: he gets a pause up to midnight,
        // then the ordinary one, which is longer if the candy shop has the next active week.
        late.Begin("2025-04-06 23:30");
        EXPECT_EQ(late.challenge.Now(), "Inactive 04/06 23:30 to 04/07 00:00");
        late.PlayTo("2025-04-07 00:00");
        EXPECT_EQ(late.challenge.Now(), pause);
    }
}

TEST(MCalendarTest, AFirstEventThatRunsAlreadyIsAnnouncedOnce) {
    struct Case {
        const char *before, *soon, *back, *then;
    };
    // The first player saw the ordinary notice but not the start, so he gets two minutes more. The
    // second had his two minutes at 09:00 and finds the event running.
    for (const Case& it : {Case{"2025-03-30 21:12", "StartingSoon 03/30 12:00 to 03/31 00:00", "2025-03-31 07:50",
                                "StartingSoon 03/31 07:50 to 03/31 07:52"},
                           Case{"2025-04-01 09:00", "StartingSoon 04/01 09:00 to 04/01 09:02", "2025-04-01 12:00",
                                "Active 03/31 00:00 to 04/07 00:00"}}) {
        Visit first({Challenge, WeeklyCells});
        first.Begin(it.before);
        ASSERT_EQ(first.challenge.Now(), it.soon);
        Visit second({Challenge, WeeklyCells});
        // These two texts are all that the second visit knows of the first.
        for (const char* key : {"challenge_event_savings_key_since_2_30", "challenge_event_first_state_passed"})
            second.Prefs().SetString(key, first.Prefs().GetString(key));
        second.Begin(it.back);
        EXPECT_EQ(second.challenge.Now(), it.then);
    }
}

TEST(MCalendarTest, OneEventAfterTheOtherIsTwoEvents) {
    for (const bool isAway : {false, true}) {
        Visit visit({Challenge, TouchingCells});
        visit.Begin("2025-03-20 10:00");
        visit.PlayTo("2025-03-20 10:02");
        ASSERT_EQ(visit.challenge.Now(), "Active 03/17 00:00 to 03/24 00:00");
        if (isAway) {
            visit.ComeBackAt("2025-03-24 10:00");
            EXPECT_THAT(visit.challenge.passed, ElementsAre(Active, Inactive, StartingSoon));
        } else {
            // There is no room for twelve hours of notice before the second event, so it takes the
            // first two minutes. As the game is running, no state counts as passed offline.
            visit.PlayTo("2025-03-24 00:00");
            EXPECT_EQ(visit.challenge.Now(), "StartingSoon 03/24 00:00 to 03/24 00:02");
            visit.PlayTo("2025-03-24 00:03");
            EXPECT_THAT(visit.challenge.passed, IsEmpty());
        }
        EXPECT_EQ(visit.challenge.Now(), "Active 03/24 00:00 to 03/31 00:00");
    }
}

TEST(MCalendarTest, AClockThatCannotBeRightChangesNothing) {
    Visit visit({Challenge, WeeklyCells});
    visit.Begin("2025-04-01 09:00");
    // Makes 04/01 09:00 the first session, so that 1970 lies before the player ever played.
    SaveTime(visit.Prefs(), visit.process->clock, PrefKeys::FirstSessionDateTime);
    visit.PlayTo("2025-04-01 09:02");
    visit.ComeBackAt("1970-01-01 00:00"); // after an empty battery
    visit.Run(2);
    EXPECT_THAT(visit.challenge.passed, IsEmpty());
    EXPECT_EQ(visit.challenge.Timer().CurrentEventState().Get(), Active);
    // The full length from 03/31 to 04/07, not the decades between 1970 and the end.
    EXPECT_EQ(visit.challenge.Timer().RemainingTime().Get(), 7 * 86400);
    visit.ComeBackAt("2025-04-02 09:00");
    EXPECT_THAT(visit.challenge.passed, IsEmpty());
    EXPECT_EQ(visit.challenge.Now(), "Active 03/31 00:00 to 04/07 00:00");

    visit.ComeBackAt("2026-03-30 09:00"); // a clock that is ahead can't be told from a long time away
    visit.ComeBackAt("2025-04-02 10:00");
    EXPECT_EQ(visit.challenge.Now(), "Active 03/31 00:00 to 04/07 00:00");
}

TEST(MCalendarTest, WhatThePlayerLooksAtDoesNotEndNorKeepsOthersFromBeginning) {
    Visit visit({InTurn, TouchingCells});
    visit.Begin("2025-03-20 10:00");
    visit.PlayTo("2025-03-20 10:02");
    ASSERT_EQ(visit.candyShop.Now(), "Active 03/17 00:00 to 03/24 00:00");
    visit.candyShop.isLookedAt.Set(true);
    visit.PlayTo("2025-03-24 00:00");
    EXPECT_EQ(visit.challenge.Now(), "Active 03/24 00:00 to 03/31 00:00");
    EXPECT_EQ(visit.candyShop.Now(), "Active 03/17 00:00 to 03/24 00:00");
    // No time passes before the check: the overdue end comes as soon as he looks away.
    visit.candyShop.isLookedAt.Set(false);
    EXPECT_EQ(visit.candyShop.Now(), "Inactive 03/24 00:00 to 04/13 12:00");
}

// Somebody who opens the game at any hour, sometimes not for weeks, where summer time comes and goes.
struct YearOfVisits : testing::TestWithParam<const char*> {
    YearOfVisits() {
        // Must be set before a visit starts its clock; the destructor takes it back, so that later
        // tests don't run in this zone.
        setenv("TZ", GetParam(), 1);
        tzset();
    }
    ~YearOfVisits() override {
        unsetenv("TZ");
        tzset();
    }
};

TEST_P(YearOfVisits, SeesEachEventOnItsDaysAndNothingOfAPastOne) {
    constexpr const char* Keys[] = {"challenge_event_savings_key_since_2_30", "challenge_event_first_state_passed"};
    // Each visit has a process of its own, and only what is kept here goes on to the next.
    std::map<std::string, std::string> saves;
    Random random;
    random.Seed(3);
    std::string shown;      // when the player was last here
    const auto away = [&] { // mostly a few days, now and then many weeks
        // About one pause in five may last up to 42 days, more than a whole round; the others end
        // within 8. The shortest, 0.01 days, comes to 14 minutes.
        const float days = random.Range("pause", 0.01f, random.Range("long", 0, 10) < 2 ? 42 : 8);
        return std::chrono::minutes(std::lround(days * 1440));
    };
    const LocalInstant end = LiveEventPark::Moment("2026-01-02 0:0");
    for (LocalInstant now = LiveEventPark::Moment("2025-01-02 14:20"); now < end; now += away()) {
        Visit visit({Challenge, WeeklyCells});
        // FromLocal in the next line needs the zone, hence a first start without a real moment.
        visit.process->clock.StartAt({}, std::nullopt); // the zone of where the player is
        visit.process->clock.StartAt(visit.process->clock.FromLocal(now), std::nullopt);
        for (const auto& [key, text] : saves) visit.Prefs().SetString(key, text);
        visit.BeginNow();
        visit.Run(1);
        if (visit.challenge.CalendarTimer()->SavedData()->isFixed) visit.Run(130); // a first one begins in two minutes

        const Clock& clock = visit.process->clock;
        const LocalInstant today = clock.ToLocal(clock.Now());
        // Works out the plan without the calendar: 2025-03-31 is day 455, 455 / 7 is 65, which is
        // odd and so an active week, and 455 % 7 is 0, so it began that day. Counting local days
        // keeps summer time out of it.
        const auto day =
            (std::chrono::floor<std::chrono::days>(today) - std::chrono::local_days{std::chrono::year{2024} / 1 / 1})
                .count();
        const auto begun = std::chrono::floor<std::chrono::days>(today) - std::chrono::days(day % 7);
        const bool isOn = day / 7 % 2 == 1;
        const EventPeriod& period = *visit.challenge.CalendarTimer()->SavedData();
        EXPECT_EQ(period.state == Active, isOn) << Told(period);
        if (isOn) {
            EXPECT_EQ(period.start, begun);
            EXPECT_EQ(period.end, begun + std::chrono::days(7));
        }
        EXPECT_TRUE(period.Contains(today)) << Told(period);
        // The same text means the same period, so nothing can have passed. If an Active one is
        // gone, its end must have been reported.
        if (shown == visit.challenge.Now())
            EXPECT_THAT(visit.challenge.passed, IsEmpty());
        else if (shown.starts_with("Active"))
            EXPECT_THAT(visit.challenge.passed, Contains(Active)); // so that nothing of it is left
        shown = visit.challenge.Now();
        for (const char* key : Keys) saves[key] = visit.Prefs().GetString(key);
    }
}
INSTANTIATE_TEST_SUITE_P(MCalendarTest, YearOfVisits,
                         testing::Values("Europe/Berlin", "America/New_York", "Asia/Tokyo", "UTC"));

TEST(MCalendarTest, AWrongPlanChangesNothing) {
    // 27 days don't fill the 28 of the plan.
    TestPark::Remotes remotes = Visit::With({Challenge, R"([{"IsActive":true,"DayAmount":27}])"});
    for (const std::string& wrong : {remotes["calendar_config"], std::string(), std::string("{")}) {
        const TestPark park({{"use_calendar", "true"}, {"calendar_config", wrong}});
        EXPECT_TRUE(park.scene->container.Get<MCalendar>().IsOn());
    }
}

} // namespace
