/*
 * Any one of three signs is enough: the saved key, a level number above 0, or a slide whose
 * upgraded level is above 0.
 */
#include "park/levels/GameStartEnd.h"

#include "core/stats/GameStats.h"
#include "core/stats/LevelStats.h"
#include "saves/PrefKeys.h"
#include "saves/PrefsManager.h"

bool IsGameStartEnded(const PrefsManager& prefs, const GameStats& gameStats, const LevelStats& levelStats) {
    return prefs.HasKey(PrefKeys::GameStartIsEnded) || gameStats.LevelNumber() > 0 ||
           levelStats.Station(StationType::Slide).UpgradedLevelNumber.Get() > 0;
}
