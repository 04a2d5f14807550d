#pragma once
#include "engine/frame/Clock.h"
#include "saves/time/IGameTimer.h"

class PrefsManager;

// Counts from one event of the application to the next, by the wall clock. MTimer counts the seconds of play instead.
class CallbackGameTimer : public IGameTimer {
public:
    CallbackGameTimer(PrefsManager& prefs, const Clock& clock)
        : _prefs(prefs), _clock(clock), _lastEnterGameTime(clock.Now()) {}
    void OnAwake() override { OnEnterTheGame(); }
    float GetGameTime() const override;
    void OnApplicationFocus(bool hasFocus) override { OnExit(hasFocus); }
    void OnApplicationPause(bool pauseStatus) override { OnExit(!pauseStatus); }

private:
    void OnEnterTheGame();
    void OnExit(bool isInGame);

    PrefsManager& _prefs;
    const Clock& _clock;
    float _cachedAllGameTime = 0;
    bool _isOnGame = false;
    Instant _lastEnterGameTime;
};
