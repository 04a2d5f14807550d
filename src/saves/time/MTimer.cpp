#include "saves/time/MTimer.h"

#include "engine/scene/Scenes.h"
#include "saves/PrefKeys.h"
#include "saves/PrefsManager.h"

void MTimer::Construct(Scenes& scenes) {
    _allGameTime = _needs->prefsManager.GetFloat(PrefKeys::AllGameTime);
    scenes.tasks.Start("play time", scenes.life.Token(), Count());
}

Task<> MTimer::Count() {
    for (;;) {
        _allGameTime += 1;
        _needs->prefsManager.SetFloat(PrefKeys::AllGameTime, _allGameTime);
        co_await UnscaledSeconds{1};
    }
}
