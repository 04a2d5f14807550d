/*
 * Adds 1 to the saved play time and waits a second, for as long as the scenes' life lasts.
 */
#include "saves/time/MTimer.h"

#include "engine/scene/Scenes.h"
#include "saves/PrefKeys.h"
#include "saves/PrefsManager.h"

void MTimer::Construct(Scenes& scenes) { scenes.tasks.Start("play time", scenes.life.Token(), Count()); }

float MTimer::GetGameTime() const { return _needs->prefsManager.GetFloat(PrefKeys::AllGameTime); }

Task<> MTimer::Count() {
    for (;;) {
        // Starts from the saved value each time: a sum that was replaced meanwhile is continued,
        // not overwritten.
        _needs->prefsManager.SetFloatWithNextWrite(PrefKeys::AllGameTime, GetGameTime() + 1);
        co_await UnscaledSeconds{1};
    }
}
