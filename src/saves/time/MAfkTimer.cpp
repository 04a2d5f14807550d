#include "saves/time/MAfkTimer.h"

#include "engine/world/Application.h"
#include "saves/PrefKeys.h"
#include "saves/PrefsManager.h"
#include "saves/time/SavedTimes.h"

void MAfkTimer::Construct(PrefsManager& prefs, const Clock& clock, Application& application) {
    _prefs = &prefs;
    _clock = &clock;
    _offlineTime = SecondsSince(LoadTime(prefs, clock, PrefKeys::GameExitTime));
    _application.Add(application.FocusChanged.Subscribe([this](bool hasFocus) {
        if (!hasFocus) SaveTime(*_prefs, *_clock, PrefKeys::GameExitTime);
    }));
    _application.Add(application.Paused.Subscribe([this](bool pauseStatus) { OnApplicationPause(pauseStatus); }));
}

void MAfkTimer::OnApplicationPause(bool pauseStatus) {
    if (pauseStatus) {
        SaveTime(*_prefs, *_clock, PrefKeys::GameExitTime);
        _paused = true;
        _lastPauseTime = _clock->Now();
    } else if (_paused && _clock->TimeScale > 0.1f) { // not when a full-screen ad was the reason
        _paused = false;
        PauseTimeSkipped.Raise(SecondsSince(_lastPauseTime));
    }
}

void MAfkTimer::SaveLevelExitTime(const std::string& levelName) {
    const auto owed = std::chrono::duration_cast<Instant::duration>(std::chrono::duration<float>(_owedLevelTime));
    SaveTime(*_prefs, *_clock, PrefKeys::LevelExitTimePrefix + levelName, _clock->Now() - owed);
    _levelTimes.erase(levelName);
}

float MAfkTimer::GetLevelOfflineTime(const std::string& levelName) {
    const auto [time, isNew] = _levelTimes.try_emplace(levelName);
    if (isNew) time->second = SecondsSince(LoadTime(*_prefs, *_clock, PrefKeys::LevelExitTimePrefix + levelName));
    return time->second;
}

float MAfkTimer::SecondsSince(Instant moment) const {
    return std::chrono::duration<float>(_clock->Now() - moment).count();
}
