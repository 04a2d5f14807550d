/*
 * Reads the saved sum once, then counts in memory and overwrites the saved one each second.
 */
#include "saves/time/CoroutineTimer.h"

#include "engine/scene/Scenes.h"
#include "saves/PrefKeys.h"
#include "saves/PrefsManager.h"

void CoroutineTimer::OnAwake() {
    _allGameTime = _prefs.GetFloat(PrefKeys::AllGameTime);
    _runner.tasks.Start("play time", _runner.life.Token(), Count());
}

Task<> CoroutineTimer::Count() {
    for (;;) {
        // Counted before the wait, so a second that has just begun is already in.
        _allGameTime += 1;
        _prefs.SetFloat(PrefKeys::AllGameTime, _allGameTime);
        co_await UnscaledSeconds{1};
    }
}
