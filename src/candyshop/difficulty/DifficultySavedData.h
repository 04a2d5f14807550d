#pragma once
#include <boost/describe.hpp>
#include <vector>

class PrefsManager;

// How hard the player chose the candy event to be.
enum class Difficulty { None = -1, Normal = 0, Hard = 1 };
BOOST_DESCRIBE_ENUM(Difficulty, None, Normal, Hard)

struct CandyShopDifficultyData {
    Difficulty _difficulty = Difficulty::None;
    bool _completed = false;
};
BOOST_DESCRIBE_STRUCT(CandyShopDifficultyData, (), (_difficulty, _completed))

struct DifficultySavedData {
    std::vector<CandyShopDifficultyData> DifficultyData;
    Difficulty CurrentDifficulty = Difficulty::None;
};
BOOST_DESCRIBE_STRUCT(DifficultySavedData, (), (DifficultyData, CurrentDifficulty))

bool LoadDifficulty(PrefsManager& prefs, DifficultySavedData& saved); // false: none was ever saved
void SaveDifficulty(PrefsManager& prefs, const DifficultySavedData& saved);
Difficulty GetDifficultyExternally(PrefsManager& prefs); // as saved, without the event
double GetPriceMultiplier(Difficulty difficulty);
