/*
 * Lists durations in seconds beside the text each formatter makes of them, so that the differences
 * between similar formatters stand side by side.
 */
#include "core/texts/TimeTexts.h"

#include <gtest/gtest.h>

namespace {

TEST(TimeTexts, AsPlayersReadThem) {
    // 93784 seconds are 1 day, 2 hours, 3 minutes and 4 seconds. Parts that are zero are left out
    // and don't count towards a maximum: 18053 gives "5h 53s" with two parts. Units larger than a
    // formatter knows are dropped rather than carried over, so 3661 is "1m 1s" in EV2 and an exact
    // hour is empty. FormatTimeBig cuts, so 7199 is still 1.9h.
    const struct {
        std::string (*format)(float);
        float time;
        const char* text;
    } cases[] = {
        {FormatTimeEV4, 0.5f, "0s"},
        {FormatTimeEV4, 59.9f, "59s"},
        {FormatTimeEV4, 93784, "1d 2h 3m 4s"},
        {FormatTimeEV4Max3, 93784, "1d 2h 3m"},
        {FormatTimeEV4Max3, 194400, "2d 6h"},
        {FormatTimeEV4Max2, 93784, "1d 2h"},
        {FormatTimeEV3, 93784, "2h 3m 4s"},
        {FormatTimeEV4Max2, 3661, "1h 1m"},
        {FormatTimeEV2, 3661, "1m 1s"},
        {FormatTimeEV2, 3600, ""},
        {FormatTimeEV3, 86400, ""},
        {FormatTimeEV4Max2, 90061, "1d 1h"},
        {FormatTimeEV4Max2, 18053, "5h 53s"},
        {FormatTimeEV3, 18053, "5h 53s"},
        {FormatTimeMMSS, 5.9f, "00:05"},
        {FormatTimeMMSS, 3600, "60:00"},
        {FormatTimeMMSS, -1, ""},
        {FormatTimeHHMMSS, 3599, "00:59:59"},
        {FormatTimeHHMMSS, 360000, "100:00:00"},
        {FormatTimeHHMMSS, -1, "00:00:00"},
        {FormatTimeBig, 59.9f, "59s"},
        {FormatTimeBig, 125, "2m"},
        {FormatTimeBig, 3600, "1h"},
        {FormatTimeBig, 3960, "1.1h"},
        {FormatTimeBig, 7199, "1.9h"},
    };
    for (const auto& c : cases) EXPECT_EQ(c.format(c.time), c.text) << c.time;
}

TEST(TimeTexts, OnButtonsAndOffers) {
    // Convert rounds up to whole seconds, so a countdown shows 00:01 until it is really over, and
    // 59.5 already reads as a full minute.
    EXPECT_EQ(TimerUtility::Convert(0.2f), "00:01");
    EXPECT_EQ(TimerUtility::Convert(59.5f), "01:00");
    EXPECT_EQ(TimerUtility::Convert(61.2f), "01:02");
    EXPECT_EQ(TimerUtility::FormatSeconds(30), "");
    EXPECT_EQ(TimerUtility::FormatSeconds(90), "2m");
    EXPECT_EQ(TimerUtility::FormatSeconds(5400), "1h30m");
    EXPECT_EQ(TimerUtility::ConvertToTime(150, true), "2.5 min");
    EXPECT_EQ(TimerUtility::ConvertToTime(42.5f, false), "42 s");
}

} // namespace
