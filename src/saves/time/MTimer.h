#pragma once
#include "engine/frame/Task.h"

class PrefsManager;
class Scenes;

// How long the player has played in all: a second for each that the game runs, saved each time.
class MTimer {
public:
    void Construct(PrefsManager& prefs, Scenes& scenes);
    static constexpr auto Inject = &MTimer::Construct;

    float GetGameTime() const { return _allGameTime; } // seconds

private:
    Task<> Count();

    PrefsManager* _prefs = nullptr;
    float _allGameTime = 0;
};
