#include "outfits/window/PlayerName.h"

#include <spdlog/fmt/fmt.h>

#include "core/texts/Texts.h"
#include "engine/frame/Random.h"
#include "saves/PrefKey.h"
#include "saves/PrefsManager.h"

namespace PrefKeys {
static const PrefKey<std::string> PlayerName{"PlayerName"};
}

static constexpr const char* Player = "Player";

// "1015" of "Player 1015", whichever language that was made in; else nothing.
static std::string GivenNumber(Texts& texts, const std::string& name) {
    const auto blank = name.rfind(' ');
    if (blank == name.npos || name.find_first_not_of("0123456789", blank + 1) != name.npos) return {};
    return texts.IsSaidAnywhere(Player, name.substr(0, blank)) ? name.substr(blank + 1) : std::string();
}

std::string LoadPlayerName(PrefsManager& prefs, Texts& texts, Random& random) {
    const std::string saved = prefs.GetString(PrefKeys::PlayerName);
    const bool isBlank = saved.find_first_not_of(' ') == saved.npos;
    const std::string number =
        isBlank ? std::to_string(random.Whole("PlayerName", 1, 10000)) : GivenNumber(texts, saved);
    if (number.empty()) return saved;
    std::string name = fmt::format("{} {}", texts.Get(Player), number);
    if (name != saved) SavePlayerName(prefs, name);
    return name;
}

void SavePlayerName(PrefsManager& prefs, const std::string& name) { prefs.SetString(PrefKeys::PlayerName, name); }
