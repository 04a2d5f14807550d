#include "saves/time/LocalDays.h"

#include "saves/time/SavedTimes.h"
#include "support/SavedGame.h"

namespace {

using namespace std::chrono_literals;

struct LocalDaysTest : testing::Test {
    SavedGame game;
    Clock clock;

    void At(int day, int hour, int minute, int zone) { // by the clock of a place so many minutes ahead of UTC
        const Instant utc = std::chrono::sys_days(std::chrono::year(2026) / 3 / day) + std::chrono::hours(hour);
        clock.StartAt(utc + std::chrono::minutes(minute - zone), std::chrono::minutes(zone));
    }
    bool IsNewDay(bool isJson) {
        const auto day = isJson ? LoadJsonDay(game.Prefs(), clock, "json") : LoadDay(game.Prefs(), clock, "plain");
        return !day || *day < Today(clock);
    }
};

TEST_F(LocalDaysTest, WhatComesOnceADayComesOnceWhereverThePlayerIs) {
    struct Case {
        const char* what;
        int day, hour, minute, zone; // when it was taken
        int laterDay, laterHour, laterMinute, laterZone;
        bool isNewDay;
    };
    static constexpr Case cases[] = {
        {"two minutes over midnight", 5, 23, 59, 0, 6, 0, 1, 0, true},
        {"a day of 23 hours", 5, 0, 5, 60, 5, 23, 59, 120, false},
        {"the hour that comes twice", 5, 2, 30, 120, 5, 2, 30, 60, false},
        {"back over midnight when summer time ends", 6, 0, 10, 60, 5, 23, 10, 0, false},
        {"and midnight again", 6, 0, 10, 60, 6, 0, 5, 0, false},
        {"the day after that", 6, 0, 10, 60, 7, 0, 5, 0, true},
        {"east, over midnight at once", 5, 23, 30, 0, 6, 0, 31, 60, false},
        {"east, the next day there", 5, 23, 30, 0, 7, 0, 1, 60, true},
        {"Kathmandu before midnight", 5, 0, 10, 345, 5, 23, 50, 345, false},
        {"Kathmandu after midnight", 5, 23, 50, 345, 6, 0, 1, 345, true},
        {"a clock set back", 5, 12, 0, 0, 3, 12, 0, 0, false},
    };
    for (const Case& c : cases) {
        At(c.day, c.hour, c.minute, c.zone);
        SaveTime(game.Prefs(), clock, "plain");
        SaveJsonTime(game.Prefs(), clock, "json");
        At(c.laterDay, c.laterHour, c.laterMinute, c.laterZone);
        EXPECT_EQ(IsNewDay(false), c.isNewDay) << c.what;
        EXPECT_EQ(IsNewDay(true), c.isNewDay) << c.what << ", as JSON";
    }
}

TEST_F(LocalDaysTest, MomentsAreJsonTextsWithTheirZone) {
    At(5, 14, 7, 345);
    const Instant moment = clock.Now() + 9s + 250ms;
    EXPECT_EQ(ToJsonTime(clock, moment), R"("2026-03-05T14:07:09.25+05:45")");
    for (const char* text : {R"("2026-03-05T14:07:09.25+05:45")", R"("2026-03-05T08:22:09.2500000Z")",
                             R"("2026-03-05T14:07:09.25")", R"("2026-03-04T22:52:09.25-09:30")"})
        EXPECT_EQ(ReadJsonTime(clock, text)->moment, moment) << text;
    for (const char* text : {"", "\"", "2026-03-05T14:07:09", R"("2026-02-30T14:07:09")", R"("2026-03-05T14:07:09+x")"})
        EXPECT_FALSE(ReadJsonTime(clock, text)) << text;
}

TEST_F(LocalDaysTest, AnUnreadableMomentCountsAsMissing) {
    game.Prefs().SetString("json", "soon");
    game.Prefs().SetString("plain", "13/45/2026");
    EXPECT_TRUE(IsNewDay(true));
    EXPECT_TRUE(IsNewDay(false));
}

} // namespace
