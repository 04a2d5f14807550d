#pragma once

class Clock;
class PrefsManager;

// No clock that stands before the player's first start can be right, such as one of 1970 after an empty battery.
bool IsClockBeforeFirstStart(const PrefsManager& prefs, const Clock& clock);

// Each time that a park begins. If it was the first start that had the wrong clock, the present one is believed after a
// day.
void KeepFirstStart(PrefsManager& prefs, const Clock& clock);
