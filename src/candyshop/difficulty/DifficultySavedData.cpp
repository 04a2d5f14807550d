/*
 * Keeps the chosen difficulty and the completions as one record under a single key, which saving
 * and both ways of reading share.
 */
#include "candyshop/difficulty/DifficultySavedData.h"

#include "saves/PrefKey.h"
#include "saves/Records.h"

namespace PrefKeys {
static const PrefKey<std::string> CandyShopDifficulty{"CandyShopDifficulty"};
}

bool LoadDifficulty(PrefsManager& prefs, DifficultySavedData& saved) {
    return LoadRecord(prefs, PrefKeys::CandyShopDifficulty, saved);
}
void SaveDifficulty(PrefsManager& prefs, const DifficultySavedData& saved) {
    SaveRecord(prefs, PrefKeys::CandyShopDifficulty, saved);
}

Difficulty GetDifficultyExternally(PrefsManager& prefs) {
    DifficultySavedData saved;
    LoadDifficulty(prefs, saved);
    return saved.CurrentDifficulty;
}

// Only Hard raises a price: 50 becomes 1000, while Normal and None leave it at 50.
double GetPriceMultiplier(Difficulty difficulty) { return difficulty == Difficulty::Hard ? 20 : 1; }
