#pragma once
#include "engine/frame/Task.h"
#include "saves/time/IGameTimer.h"

class PrefsManager;
class Scenes;

// Adds a second for each that the game runs, and saves the sum each time.
class CoroutineTimer : public IGameTimer {
public:
    CoroutineTimer(PrefsManager& prefs, Scenes& runner) : _prefs(prefs), _runner(runner) {}
    void OnAwake() override;
    float GetGameTime() const override { return _allGameTime; }
    void OnApplicationFocus(bool) override {}
    void OnApplicationPause(bool) override {}

private:
    Task<> Count();
    PrefsManager& _prefs;
    Scenes& _runner;
    float _allGameTime = 0;
};
