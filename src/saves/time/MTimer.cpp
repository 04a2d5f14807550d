#include "saves/time/MTimer.h"

#include "engine/world/Application.h"
#include "saves/time/CoroutineTimer.h"

void MTimer::Construct(PrefsManager& prefs, Scenes& scenes, Application& application) {
    _gameTimer = std::make_unique<CoroutineTimer>(prefs, scenes);
    _gameTimer->OnAwake();
    _application.Add(application.FocusChanged.Subscribe([this](bool hasFocus) {
        (hasFocus ? EventApplicationFocus : EventApplicationPause).Raise();
        _gameTimer->OnApplicationFocus(hasFocus);
    }));
    _application.Add(application.Paused.Subscribe([this](bool pauseStatus) {
        (pauseStatus ? EventApplicationPause : EventApplicationFocus).Raise();
        _gameTimer->OnApplicationPause(pauseStatus);
    }));
}
