#pragma once
#include <string>

class PrefsManager;
class Random;
class Texts;

// Who has typed no name yet becomes "Player 1015".
std::string LoadPlayerName(PrefsManager& prefs, Texts& texts, Random& random);
void SavePlayerName(PrefsManager& prefs, const std::string& name);
