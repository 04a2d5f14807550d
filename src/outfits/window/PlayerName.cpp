/*
 * Keeps the player's name in the preferences: a load that finds none stored makes one up and saves
 * it at once, so that later loads return the same name instead of drawing another number.
 */
#include "outfits/window/PlayerName.h"

#include <spdlog/fmt/fmt.h>

#include "core/texts/Texts.h"
#include "engine/frame/Random.h"
#include "saves/PrefKey.h"
#include "saves/PrefsManager.h"

namespace PrefKeys {
static const PrefKey<std::string> PlayerName{"PlayerName"};
}

std::string LoadPlayerName(PrefsManager& prefs, Texts& texts, Random& random) {
    std::string name = prefs.GetString(PrefKeys::PlayerName);
    if (!name.empty()) return name;
    name = fmt::format("{} {}", texts.Get("Player"), random.Whole("PlayerName", 1, 10000));
    SavePlayerName(prefs, name);
    return name;
}

void SavePlayerName(PrefsManager& prefs, const std::string& name) { prefs.SetString(PrefKeys::PlayerName, name); }
