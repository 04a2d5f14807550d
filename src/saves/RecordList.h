#pragma once
#include <string>
#include <string_view>
#include <vector>

class PrefsManager;

// A saved list whose entries are read one by one: who can't read one, perhaps of a newer game, keeps its text and
// writes it back.
std::vector<std::string> LoadEntries(PrefsManager& prefs, std::string_view key); // none when nothing is saved
void SaveEntries(PrefsManager& prefs, std::string_view key, const std::vector<std::string>& entries);
