/*
 * Measures time away by saving the moment of leaving and subtracting it from the clock later. For
 * the whole game that happens once, in Construct; for a park at the first question, after which
 * _levelTimes keeps the answer until the park is left or forgotten. The length of a pause is
 * measured from a moment in memory.
 */
#include "saves/time/MAfkTimer.h"

#include "engine/world/Application.h"
#include "saves/PrefKeys.h"
#include "saves/PrefsManager.h"
#include "saves/time/SavedTimes.h"

void MAfkTimer::Construct(Application& application) {
    // Read before the subscriptions below can overwrite the key. At a first start the key is
    // missing, LoadTime answers with the present moment, and the time away is about 0.
    _offlineTime = SecondsSince(LoadTime(_needs->prefsManager, _needs->clock, PrefKeys::GameExitTime));
    _application.Add(application.FocusChanged.Subscribe([this](bool hasFocus) {
        if (!hasFocus) SaveTime(_needs->prefsManager, _needs->clock, PrefKeys::GameExitTime);
    }));
    _application.Add(application.Paused.Subscribe([this](bool pauseStatus) { OnApplicationPause(pauseStatus); }));
}

void MAfkTimer::OnApplicationPause(bool pauseStatus) {
    if (pauseStatus) {
        SaveTime(_needs->prefsManager, _needs->clock, PrefKeys::GameExitTime);
        _paused = true;
        _lastPauseTime = _needs->clock.Now();
        return;
    }
    static constexpr float LongestAd = 300; // seconds
    const float seconds = SecondsSince(_lastPauseTime);
    // A pause of up to 300 seconds while the game's time nearly stands still is taken for an ad
    // and isn't reported.
    const bool wasForAd = _needs->clock.TimeScale <= 0.1f && seconds <= LongestAd;
    // A return can be reported without a pause before it; _lastPauseTime would then mean nothing.
    if (!_paused || wasForAd) return;
    _paused = false;
    PauseTimeSkipped.Raise(seconds);
}

void MAfkTimer::SaveLevelExitTime(const std::string& levelName) {
    const PrefsManager::Batch together(_needs->prefsManager);
    SaveTime(_needs->prefsManager, _needs->clock, PrefKeys::LevelExitTimePrefix + levelName);
    _needs->prefsManager.SetFloat(OwedLevelTimePrefix + levelName, _owedLevelTime);
    // The next visit has to read the times just saved, not those of this one.
    _levelTimes.erase(levelName);
}

void MAfkTimer::SaveLastSeen(const std::string& levelName) {
    // A copy, taken before saving: SaveLevelExitTime overwrites the saved times and erases the
    // entry that a reference would lead to.
    const LevelTimes times = TimesOf(levelName);
    const PrefsManager::Batch together(_needs->prefsManager);
    SaveTime(_needs->prefsManager, _needs->clock, PrefKeys::GameExitTime);
    SaveLevelExitTime(levelName);
    _levelTimes[levelName] = times; // stay the same for the rest of the visit
}

float MAfkTimer::GetLevelOfflineTime(const std::string& levelName) {
    const LevelTimes& times = TimesOf(levelName);
    return times.away + times.owed;
}

const MAfkTimer::LevelTimes& MAfkTimer::TimesOf(const std::string& levelName) {
    const auto [times, isNew] = _levelTimes.try_emplace(levelName);
    // Only the first question of a visit reads the saves, so the time away doesn't grow while the
    // player is there. A park without a saved exit has been left just now, as LoadTime has it.
    if (isNew)
        times->second = {
            SecondsSince(LoadTime(_needs->prefsManager, _needs->clock, PrefKeys::LevelExitTimePrefix + levelName)),
            _needs->prefsManager.GetFloat(OwedLevelTimePrefix + levelName)};
    return times->second;
}

void MAfkTimer::ForgetLevel(const std::string& levelName) {
    const PrefsManager::Batch together(_needs->prefsManager);
    _needs->prefsManager.DeleteKey(PrefKeys::LevelExitTimePrefix + levelName);
    _needs->prefsManager.DeleteKey(OwedLevelTimePrefix + levelName);
    _levelTimes.erase(levelName);
}

float MAfkTimer::SecondsSince(Instant moment) const {
    return std::chrono::duration<float>(_needs->clock.Now() - moment).count();
}
