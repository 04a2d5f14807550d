#include "settings/Languages.h"

#include <algorithm>
#include <sstream>

#include "config/remote/MRemoteConfig.h"
#include "config/remote/RemoteKeys.h"
#include "core/texts/Texts.h"
#include "saves/PrefKeys.h"
#include "saves/PrefsManager.h"

namespace RemoteKeys {
static const RemoteKey<std::string> AvailableLanguages{"available_languages"};
} // namespace RemoteKeys

static constexpr const char* Default = "en";

std::vector<std::string> AvailableLanguages(Texts& texts, const MRemoteConfig& remotes) {
    std::vector<std::string> codes;
    std::istringstream list(remotes.GetStringValue(RemoteKeys::AvailableLanguages));
    if (list.view() == "*") {
        for (const auto& [code, name] : texts.Languages()) codes.push_back(code);
        return codes;
    }
    for (std::string code; std::getline(list, code, ',');) codes.push_back(code);
    return codes;
}

std::string GetSavedLanguage(const PrefsManager& prefs) { return prefs.GetString(PrefKeys::SelectedLanguage); }

void SetUpLanguage(Texts& texts, const MRemoteConfig& remotes, const PrefsManager& prefs) {
    std::string code = GetSavedLanguage(prefs);
    if (code.empty()) code = texts.Language().Get();
    const bool isOffered = remotes.GetBooleanValue(RemoteKeys::UseLocale) &&
                           std::ranges::count(AvailableLanguages(texts, remotes), code) > 0;
    texts.SetLanguage(isOffered ? code : Default);
}
