#include "candyshop/difficulty/DifficultySavedData.h"

#include "saves/PrefKeys.h"
#include "saves/Records.h"

Difficulty GetDifficultyExternally(PrefsManager& prefs) {
    DifficultySavedData saved;
    LoadRecord(prefs, PrefKeys::CandyShopDifficulty, saved);
    return saved.CurrentDifficulty;
}

double GetPriceMultiplier(Difficulty difficulty) { return difficulty == Difficulty::Hard ? 20 : 1; }
