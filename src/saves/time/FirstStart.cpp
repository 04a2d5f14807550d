/*
 * Keeps the moment of the first start and moves it when the clock has stood before it for a day.
 */
#include "saves/time/FirstStart.h"

#include "saves/PrefKey.h"
#include "saves/PrefKeys.h"
#include "saves/PrefsManager.h"
#include "saves/time/SavedTimes.h"

namespace PrefKeys {
static const PrefKey<std::string> FirstSessionDoubted{"MG_FirstSessionDoubted"}; // since then, by the present clock
}

bool IsClockBeforeFirstStart(const PrefsManager& prefs, const Clock& clock) {
    return IsFromWrongClock(clock, LoadTime(prefs, clock, PrefKeys::FirstSessionDateTime));
}

void KeepFirstStart(PrefsManager& prefs, const Clock& clock) {
    const PrefsManager::Batch together(prefs);
    if (!prefs.HasKey(PrefKeys::FirstSessionDateTime)) SaveTime(prefs, clock, PrefKeys::FirstSessionDateTime);
    if (!IsClockBeforeFirstStart(prefs, clock)) {
        // The clock is past the first start again, so the doubt is dropped and a later one begins
        // from zero.
        if (prefs.HasKey(PrefKeys::FirstSessionDoubted)) prefs.DeleteKey(PrefKeys::FirstSessionDoubted);
        return;
    }
    if (!prefs.HasKey(PrefKeys::FirstSessionDoubted)) return SaveTime(prefs, clock, PrefKeys::FirstSessionDoubted);
    const Instant since = LoadTime(prefs, clock, PrefKeys::FirstSessionDoubted);
    // With a first start saved in 2030 and a clock at 1 March 2024, noon, the doubt begins then;
    // from 2 March, noon, that first noon counts as the first start.
    if (clock.Now() < since + std::chrono::days(1)) return;
    SaveTime(prefs, clock, PrefKeys::FirstSessionDateTime, since);
    prefs.DeleteKey(PrefKeys::FirstSessionDoubted);
}
