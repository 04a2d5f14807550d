#pragma once
#include <string>
#include <vector>

class MRemoteConfig;
class PrefsManager;
class Texts;

std::vector<std::string> AvailableLanguages(Texts& texts, const MRemoteConfig& remotes); // codes: "en"
std::string GetSavedLanguage(const PrefsManager& prefs); // empty until the player chose one

// At the start of a park: the language that the player chose, or the device's, as far as the game offers it.
void SetUpLanguage(Texts& texts, const MRemoteConfig& remotes, const PrefsManager& prefs);
