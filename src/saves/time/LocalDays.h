#pragma once
#include <chrono>
#include <optional>
#include <string>
#include <string_view>

#include "engine/frame/Clock.h"

class PrefsManager;

// Days of the player's own calendar, in his time zone and with its daylight saving, for what there is once a day.
using LocalDay = std::chrono::local_days;

LocalDay DayOf(const Clock& clock, Instant moment);
LocalDay Today(const Clock& clock);
double SecondsToMidnight(const Clock& clock); // also of a day that has an hour more or less

// The day on which something was taken, from a moment that SaveTime or SaveJsonTime kept; none when there is none. Who
// travels gets nothing twice: it counts as the day that it was for the player then, or that it was where the player is
// now, whichever is later.
std::optional<LocalDay> LoadDay(PrefsManager& prefs, const Clock& clock, std::string_view key);
std::optional<LocalDay> LoadJsonDay(PrefsManager& prefs, const Clock& clock, std::string_view key);
bool IsFromWrongClock(const Clock& clock, LocalDay happened); // as of a moment: see SavedTimes.h

// Moments as some records keep them: "2024-03-05T14:07:09.5+03:00", with the quotes.
std::string ToJsonTime(const Clock& clock, Instant moment);
struct JsonTime {
    Instant moment;
    LocalDay day; // as it was written
};
std::optional<JsonTime> ReadJsonTime(const Clock& clock, const std::string& text);
void SaveJsonTime(PrefsManager& prefs, const Clock& clock, std::string_view key); // now
void SaveJsonTime(PrefsManager& prefs, const Clock& clock, std::string_view key, Instant moment);
std::optional<JsonTime> LoadJsonTime(PrefsManager& prefs, const Clock& clock,
                                     std::string_view key); // one that can't be read is logged
