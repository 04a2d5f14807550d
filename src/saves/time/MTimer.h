#pragma once
#include <memory>

#include "engine/reactive/Signal.h"
#include "saves/time/IGameTimer.h"

class Application;
class PrefsManager;
class Scenes;

// How long the player has played in all, and when the game leaves the front and comes back. A trip to the background
// usually raises each event twice: for the focus, and for the pause.
class MTimer {
public:
    void Construct(PrefsManager& prefs, Scenes& scenes, Application& application);
    static constexpr auto Inject = &MTimer::Construct;

    float GetGameTime() const { return _gameTimer->GetGameTime(); } // seconds
    Signal<> EventApplicationFocus, EventApplicationPause;

private:
    std::unique_ptr<IGameTimer> _gameTimer;
    Subscriptions _application;
};
