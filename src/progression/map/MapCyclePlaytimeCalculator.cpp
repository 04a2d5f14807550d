/*
 * Counts the seconds a player spends on one round through the unique parks, across restarts. Wake
 * either takes up the saved time or begins a new round, Update adds each frame, and a routine
 * writes the sum at intervals.
 */
#include "progression/map/MapCyclePlaytimeCalculator.h"

#include "config/GameConfig.h"
#include "core/stats/GameStats.h"
#include "engine/content/Services.h"
#include "engine/frame/Clock.h"
#include "saves/PrefKey.h"
#include "saves/PrefsManager.h"

static const ServiceKind<MapCyclePlaytimeCalculator> mapCyclePlaytimeCalculatorKind;

namespace PrefKeys {
static const PrefKey<int> MapCycleIndex{"MapCycleIndex"}; // number of the park in which the round began
static const PrefKey<float> MapTimeOnCycle{"MapTimeOnCycle"};
} // namespace PrefKeys

void MapCyclePlaytimeCalculator::Wake() {
    PrefsManager& prefs = _needs->prefsManager;
    const int park = _needs->gameStats.LevelNumber();
    // A round spans UniqueLevelAmount() parks from the one it began in. With 10 unique parks and a
    // start at 0, parks 0 to 9 go on counting, and park 10 becomes the start of the next round.
    if (park < prefs.GetInt(PrefKeys::MapCycleIndex) + _needs->gameConfig.UniqueLevelAmount()) {
        _timeOnCycle = static_cast<double>(prefs.GetFloat(PrefKeys::MapTimeOnCycle));
        return;
    }
    // The new start and the zero belong together: with only the start saved, the old round's time
    // would run on in the new one.
    const PrefsManager::Batch together(prefs);
    prefs.SetInt(PrefKeys::MapCycleIndex, park);
    prefs.SetFloat(PrefKeys::MapTimeOnCycle, 0);
}

void MapCyclePlaytimeCalculator::Enable() { StartRoutine("save the time of the round", SaveTime()); }

void MapCyclePlaytimeCalculator::Update() { _timeOnCycle += static_cast<double>(_needs->clock.DeltaTime()); }

Task<> MapCyclePlaytimeCalculator::SaveTime() {
    for (;;) {
        // Waits first and writes afterwards, so the value that Wake has just read is not written
        // straight back.
        co_await Seconds{SavedEvery};
        _needs->prefsManager.SetFloat(PrefKeys::MapTimeOnCycle, TimeOnCycle());
    }
}
