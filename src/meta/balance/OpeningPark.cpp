/*
 * Picks the label by comparing the park with the number of unique levels and with the player's
 * saved progress.
 */
#include "meta/balance/OpeningPark.h"

#include "config/GameConfig.h"
#include "core/texts/Texts.h"
#include "saves/PrefKeys.h"
#include "saves/PrefsManager.h"

std::string DescribeOpeningPark(Texts& texts, const GameConfig& game, const PrefsManager& prefs, int park) {
    const int parks = game.UniqueLevelAmount();
    if (park <= parks) return texts.Get("Unlock at level {0}", park);
    // With 5 parks, park 12 gives 11 / 5 * 5 = 10, as integer division drops its place within the
    // round.
    const int done = (park - 1) / parks * parks; // before its round began
    if (prefs.GetInt(PrefKeys::LevelNumber) < done) return texts.Get("OpensAfterPark", done);
    return texts.Get(game.GetLevelConfig(park - 1)._uniqueLevelName);
}
