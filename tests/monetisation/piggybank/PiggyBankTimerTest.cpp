/*
 * Checks how the piggy bank's timer goes through its states by local midnights, over absences,
 * clock changes and zone changes, and which configs are refused. StartAt builds a new timer on the
 * same preferences, so two calls in a row stand for leaving the game and coming back; GoOnAt keeps
 * the timer and ticks the game at a later time. An open window holds back the change of state
 * until it is closed.
 */
#include "monetisation/piggybank/PiggyBankTimer.h"

#include <gmock/gmock.h>

#include "events/periods/EventEndChecker.h"
#include "park/levels/MGame.h"
#include "saves/Records.h"
#include "support/SavedGame.h"

using namespace std::chrono_literals;
using enum PiggyBankState;
using testing::ElementsAre;

namespace {

constexpr double Hour = 3600;
const Instant FirstDay = std::chrono::sys_days(std::chrono::year(2026) / 3 / 27);

PiggyBankSerializableConfig UsualConfig() {
    PiggyBankSerializableConfig config;
    // Counted from the first midnight, Standard lasts until hour 72, Inactive until 96 and Premium
    // until 144.
    config.StateDayTimings = {{Standard, 3}, {Inactive, 1}, {Premium, 2}};
    config.StagesCapacity = {100, 200, 300};
    config.StartLevel = 2;
    config.CurrencyAmountPerAction = 5;
    return config;
}

struct PiggyBankTimerTest : testing::Test {
    SavedGame game;
    MGame mGame;
    Clock clock;
    PiggyBankSerializableConfig config = UsualConfig();
    Reactive<bool> isWindowOpen;
    Subscriptions lifetime;
    EventEndChecker checker{isWindowOpen, lifetime};
    std::unique_ptr<PiggyBankTimer> timer;
    std::vector<PiggyBankState> passed;

    // Local time since the midnight of the first day, in a zone that is so much ahead of UTC.
    void StartAt(std::chrono::minutes time, std::chrono::minutes zone) {
        timer.reset();
        passed.clear();
        // The clock takes an instant in UTC, so the zone is subtracted: 18:00 in a zone 60 minutes
        // ahead is 17:00 UTC.
        clock.StartAt(FirstDay + time - zone, zone);
        timer = std::make_unique<PiggyBankTimer>(mGame, clock, game.Prefs(), config, checker);
        // Subscribed before OnAwake, so that states reported during it are not missed.
        lifetime.Add(timer->StatePassedOffline.Subscribe([this](PiggyBankState state) { passed.push_back(state); }));
        timer->OnAwake();
    }
    PiggyBankState State() const { return timer->CurrentState().Get(); }
    void GoOnAt(std::chrono::minutes time) {
        clock.StartAt(FirstDay + time, 0min);
        mGame.GameTicked.Raise(0.f);
    }
};

TEST_F(PiggyBankTimerTest, TheFirstOneEndsAtAMidnight) {
    StartAt(18h, 0min);
    EXPECT_EQ(State(), Standard);
    // Three days from the midnight before are 72 hours; less the 18 that have passed, 54 hours or
    // 194400 seconds remain.
    EXPECT_DOUBLE_EQ(timer->RemainingTime().Get(), 194400);
}

TEST_F(PiggyBankTimerTest, ItGoesOnWhileNobodyPlays) {
    const auto day = [](int days, std::chrono::minutes time = 0min) { return days * 24h + time; };
    struct Case {
        const char* what;
        std::chrono::minutes zone, away, laterZone; // away: local time at which the player is back
        PiggyBankState state;
        double hoursLeft;
    };
    // Two phases later means hour 130, which lies in Premium and leaves 14 hours until 144. A
    // whole round later the count begins at the midnight of the return: at 1:00 on that day, 71 of
    // 72 hours remain.
    const Case cases[] = {
        {"the same day", 0min, day(0, 20h), 0min, Standard, 52},
        {"exactly at its end", 0min, day(3), 0min, Standard, 0},
        {"after two phases", 0min, day(5, 10h), 0min, Premium, 14},
        {"a whole round later", 0min, day(7, 1h), 0min, Standard, 71},
        {"the clock was set back", 0min, day(-5, -10h), 0min, Premium, 0}, // as if that time had passed
        {"a zone of its own minutes", 345min, day(2, 23h), 345min, Standard, 1},
        {"summer time began", 60min, day(2, 12h), 120min, Standard, 12},
        {"winter time began", 120min, day(2, 12h), 60min, Standard, 12},
        {"flown to the west", 540min, day(2, 12h), 0min, Standard, 12}, // the midnights there count
        {"a clock from long ago", 0min, day(-365 * 50), 0min, None, 0},
    };
    for (const Case& test : cases) {
        SCOPED_TRACE(test.what);
        // Without this, a case would go on from the record of the one before.
        game.Prefs().DeleteKey("pref_piggy_bank_timer_data");
        StartAt(18h, test.zone);
        StartAt(test.away, test.laterZone);
        const double left = timer->RemainingTime().Get();
        EXPECT_GE(left, 0);
        EXPECT_LE(left, 3.5 * PiggyBankTimer::DayToSeconds);
        // None and zero hours mean that the case fixes no exact value; the bounds above still hold
        // for it.
        if (test.state != None) EXPECT_EQ(State(), test.state);
        if (test.hoursLeft > 0) EXPECT_NEAR(left / Hour, test.hoursLeft, 0.01);
    }
    game.Prefs().DeleteKey("pref_piggy_bank_timer_data");
    StartAt(0h, 0min);
    StartAt(day(5, 10h), 0min);
    // Premium is still running at hour 130, so it isn't among the states that passed.
    EXPECT_THAT(passed, ElementsAre(Standard, Inactive));
}

TEST_F(PiggyBankTimerTest, ItStaysAsLongAsAWindowShowsIt) {
    StartAt(18h, 0min);
    isWindowOpen.Set(true);
    // Standard ended at hour 72, but the open window keeps it, with no time remaining.
    GoOnAt(73h);
    GoOnAt(74h);
    EXPECT_EQ(State(), Standard);
    EXPECT_EQ(timer->RemainingTime().Get(), 0);
    isWindowOpen.Set(false);
    EXPECT_EQ(State(), Inactive);
    // Inactive counts from hour 72 and not from the closing of the window: it ends at 96, and it
    // is hour 74 now.
    EXPECT_DOUBLE_EQ(timer->RemainingTime().Get(), 22 * Hour);
    GoOnAt(96h);
    EXPECT_EQ(State(), Premium);
}

TEST_F(PiggyBankTimerTest, AnUnreadableRecordBeginsAnew) {
    // The first is broken JSON; the second can be parsed, but its index 7 lies beyond the three
    // configured states.
    for (const char* record : {"{", R"({"LastStateOrderIndex":7,"LastStateDate":"03/27/2026 00:00:00 AM +00"})"}) {
        game.Prefs().SetString("pref_piggy_bank_timer_data", record);
        StartAt(18h, 0min);
        EXPECT_EQ(State(), Standard) << record;
    }
}

TEST(PiggyBankConfigTest, OneThatCannotWorkSaysWhy) {
    EXPECT_EQ(UsualConfig().Fault(), "");
    // Each entry spoils a fresh copy of the usual config, which has just been shown to have no
    // fault, so the fault must come from that one change.
    const std::pair<const char*, void (*)(PiggyBankSerializableConfig&)> faults[] = {
        {"a state is missing", [](auto& c) { c.StateDayTimings.pop_back(); }},
        {"a state comes twice",
         [](auto& c) {
             c.StateDayTimings.push_back({Standard, 1});
         }},
        {"no days", [](auto& c) { c.StateDayTimings[1].DayAmount = 0; }},
        {"too many days", [](auto& c) { c.StateDayTimings[1].DayAmount = 1e300; }},
        {"two capacities", [](auto& c) { c.StagesCapacity.pop_back(); }},
        {"capacities fall", [](auto& c) { c.StagesCapacity[2] = 150; }},
        {"nothing falls in", [](auto& c) { c.CurrencyAmountPerAction = 0; }},
    };
    for (const auto& [what, spoil] : faults) {
        PiggyBankSerializableConfig config = UsualConfig();
        spoil(config);
        EXPECT_NE(config.Fault(), "") << what;
    }
}

} // namespace
