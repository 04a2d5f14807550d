/*
 * Adds the time since the last entry to the sum that was saved; leaving the game saves the new
 * sum.
 */
#include "saves/time/CallbackGameTimer.h"

#include "saves/PrefKeys.h"
#include "saves/PrefsManager.h"
#include "saves/time/SavedTimes.h"

float CallbackGameTimer::GetGameTime() const {
    return _cachedAllGameTime + std::chrono::duration<float>(_clock.Now() - _lastEnterGameTime).count();
}

void CallbackGameTimer::OnEnterTheGame() {
    _isOnGame = true;
    _lastEnterGameTime = _clock.Now();
    SaveTime(_prefs, _clock, PrefKeys::EnterGameTime);
    _cachedAllGameTime = _prefs.GetFloat(PrefKeys::AllGameTime);
}

void CallbackGameTimer::OnExit(bool isInGame) {
    // Focus and pause can both report one change. A second entry would begin the stretch anew and
    // lose the time since the first.
    if (isInGame == _isOnGame) return;
    if (isInGame) return OnEnterTheGame();
    _isOnGame = false;
    _prefs.SetFloat(PrefKeys::AllGameTime, GetGameTime());
}
