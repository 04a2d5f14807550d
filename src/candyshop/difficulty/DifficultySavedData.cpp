#include "candyshop/difficulty/DifficultySavedData.h"

#include "saves/PrefKey.h"
#include "saves/Records.h"

namespace PrefKeys {
static const PrefKey<std::string> CandyShopDifficulty{"CandyShopDifficulty"};
}

Difficulty GetDifficultyExternally(PrefsManager& prefs) {
    DifficultySavedData saved;
    LoadRecord(prefs, PrefKeys::CandyShopDifficulty, saved);
    return saved.CurrentDifficulty;
}

double GetPriceMultiplier(Difficulty difficulty) { return difficulty == Difficulty::Hard ? 20 : 1; }
