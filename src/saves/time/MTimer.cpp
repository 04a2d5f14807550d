#include "saves/time/MTimer.h"

#include "engine/scene/Scenes.h"
#include "saves/PrefKeys.h"
#include "saves/PrefsManager.h"

void MTimer::Construct(PrefsManager& prefs, Scenes& scenes) {
    _prefs = &prefs;
    scenes.tasks.Start("play time", scenes.life.Token(), Count());
}

float MTimer::GetGameTime() const { return _prefs->GetFloat(PrefKeys::AllGameTime); }

Task<> MTimer::Count() {
    for (;;) {
        _prefs->SetFloat(PrefKeys::AllGameTime, GetGameTime() + 1);
        co_await UnscaledSeconds{1};
    }
}
