#pragma once
#include "candyshop/difficulty/DifficultySavedData.h"
#include "engine/scene/Given.h"

class CandyShopEvents;
class Container;

// How hard the player wants this candy event to be, and which ways were ever gone to the end.
class CandyShopDifficulty {
public:
    void Construct();
    static constexpr auto Inject = &CandyShopDifficulty::Construct;
    void Forget(); // the event is over: the next one asks again

    Difficulty CurrentDifficulty() const { return _savedData.CurrentDifficulty; } // None until one is chosen
    const std::vector<CandyShopDifficultyData>& DifficultyData() const { return _savedData.DifficultyData; }
    bool WasAnyCompleted() const;

    void SetDifficulty(Difficulty difficulty);
    void SaveEventCompletion(); // the park was built to the end on the present one

private:
    void SaveData() const;

    friend Container;
    struct Needs {
        PrefsManager& prefsManager;
        CandyShopEvents& candyShopEvents;
    };
    Given<Needs> _needs;
    DifficultySavedData _savedData;
};
