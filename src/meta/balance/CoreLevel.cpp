/*
 * Counts core levels as the distance between the saved LevelNumber and the value it had when
 * BeginCoreLevelsHere last ran.
 */
#include "meta/balance/CoreLevel.h"

#include "saves/PrefKey.h"
#include "saves/PrefKeys.h"
#include "saves/PrefsManager.h"

namespace PrefKeys {
static const PrefKey<int> CoreLevelsBegan{"PrefBrokenMetaPlayerStartLevel"};
}

int GetCoreLevel(const PrefsManager& prefs) {
    return prefs.GetInt(PrefKeys::LevelNumber) - prefs.GetInt(PrefKeys::CoreLevelsBegan);
}

int GetParkOfCoreLevel(const PrefsManager& prefs, int coreLevel) {
    // Begun at LevelNumber 3, core level 2 is 3 + 2 + 1 = park 6.
    return prefs.GetInt(PrefKeys::CoreLevelsBegan) + coreLevel + 1;
}

void BeginCoreLevelsHere(PrefsManager& prefs) {
    prefs.SetInt(PrefKeys::CoreLevelsBegan, prefs.GetInt(PrefKeys::LevelNumber));
}
