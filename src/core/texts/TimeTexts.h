#pragma once
#include <string>

// How long something takes or is still to come. Times are in seconds; one below 0 reads as 0 unless stated.
std::string FormatTimeMMSS(float time);   // "05:09", also beyond an hour: "100:00"; nothing below 0
std::string FormatTimeHHMMSS(float time); // "01:05:09"
std::string FormatTimeBig(float time);    // one unit: "59s", "2m", "1.5h"

// Units with letters, "1d 2h 3m 4s". The amount says where it begins: 2 with minutes, 3 with hours, 4 with days; what
// is larger is dropped. It shows at most so many, and none that is zero: "5h 53s".
std::string FormatTimeEVN(float time, int abbreviationAmount, int maxAbbreviationAmount);
std::string FormatTimeEV2(float time);
std::string FormatTimeEV3(float time);
std::string FormatTimeEV4(float time);
std::string FormatTimeEV4Max3(float time);
std::string FormatTimeEV4Max2(float time);

// Countdowns: how long something lasts, as labels on buttons and offers have it.
struct TimerUtility {
    static std::string ConvertToTime(float totalSeconds, bool isFullStrings); // "2.5 min", "42 sec"; or "2.5 m", "42 s"
    static std::string FormatSeconds(double seconds);                         // to the nearest minute: "1h30m"
    static std::string Convert(float totalSeconds);                           // rounded up: "01:02"
};
