#include "core/texts/TimeTexts.h"

#include <gtest/gtest.h>

namespace {

TEST(TimeTexts, AsPlayersReadThem) {
    const struct {
        std::string (*format)(float);
        float time;
        const char* text;
    } cases[] = {
        {FormatTimeEV4, 0.5f, "0s"},
        {FormatTimeEV4, 59.9f, "59s"},
        {FormatTimeEV4, 93784, "1d 2h 3m 4s"},
        {FormatTimeEV4Max3, 93784, "1d 2h 3m"},
        {FormatTimeEV4Max2, 93784, "1d 2h"},
        {FormatTimeEV3, 93784, "2h 3m 4s"},
        {FormatTimeEV4Max2, 3661, "1h 1m"},
        {FormatTimeEV2, 3661, "1m 1s"},
        {FormatTimeEV2, 3600, ""},
        {FormatTimeEV3, 86400, ""},
        {FormatTimeEV4Max2, 86401, "1d 1s"},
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

} // namespace
