#pragma once
#include <string>

// How long something takes or is still to come. Times are in seconds; one below 0 reads as 0 unless stated.
std::string FormatTimeMMSS(float time);   // "05:09", also beyond an hour: "100:00"; nothing below 0
std::string FormatTimeHHMMSS(float time); // "01:05:09"
std::string FormatTimeBig(float time);    // one unit: "59s", "2m", "1.5h"

// Units with letters, "1d 2h 3m 4s". The number says where it begins: 2 with minutes, 3 with hours, 4 with days; what
// is larger is dropped. Max: at most so many are shown.
std::string FormatTimeEV2(float time);
std::string FormatTimeEV3(float time);
std::string FormatTimeEV4(float time);
std::string FormatTimeEV4Max3(float time);
std::string FormatTimeEV4Max2(float time);
