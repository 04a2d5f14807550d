#pragma once
#include <optional>
#include <string>
#include <string_view>

#include "engine/frame/Clock.h"

class PrefsManager;

// Moments in saves: "03/05/2024 14:07:09 PM +03".
std::string ParseForSaves(const Clock& clock, Instant moment);
Instant ParseToTime(const Clock& clock, const std::string& text); // now, when it is no such text
// Also one that may lie ahead, such as the end of a period; none, when it is no such text.
std::optional<Instant> ParseToAnyTime(const Clock& clock, const std::string& text);

// Midnights of the player's own zone: the one before, and the nearer one, which at noon is the next.
Instant GetThatDay(const Clock& clock, Instant moment);
Instant GetDateSnappedToDay(const Clock& clock, Instant moment);

void SaveTime(PrefsManager& prefs, const Clock& clock, std::string_view key);
void SaveTime(PrefsManager& prefs, const Clock& clock, std::string_view key, Instant moment);
Instant LoadTime(const PrefsManager& prefs, const Clock& clock, std::string_view key); // now, when there is none
