#pragma once
#include <string>
#include <string_view>

#include "engine/frame/Clock.h"

class PrefsManager;

// Moments in saves: "03/05/2024 14:07:09 PM +03".
std::string ParseForSaves(const Clock& clock, Instant moment);
// Now, when it is no such text. The first is for what has happened, the second for what may lie ahead, as an end.
Instant ParseToTime(const Clock& clock, const std::string& text);
Instant ParseToTimeAhead(const Clock& clock, const std::string& text);

// Midnights of the player's own zone: the one before, and the nearer one, which at noon is the next.
Instant GetThatDay(const Clock& clock, Instant moment);
Instant GetDateSnappedToDay(const Clock& clock, Instant moment);

void SaveTime(PrefsManager& prefs, const Clock& clock, std::string_view key);
void SaveTime(PrefsManager& prefs, const Clock& clock, std::string_view key, Instant moment);
Instant LoadTime(const PrefsManager& prefs, const Clock& clock, std::string_view key); // now, when there is none

// What has happened can't lie ahead: a moment more than a day ahead is from a clock that was wrong, and locks nothing.
// Less than that is from who travels.
bool IsFromWrongClock(const Clock& clock, Instant happened);
bool ForgetWrongTime(PrefsManager& prefs, const Clock& clock, std::string_view key); // true when such a one was saved
