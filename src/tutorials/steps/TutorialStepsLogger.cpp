/*
 * Gives steps their numbers and reports them with the seconds of play since the last one. The
 * moment of that last step is kept in the saves, so the measure goes on over restarts, and
 * SkipTimeAway pushes it forward by the time the player was gone.
 */
#include "tutorials/steps/TutorialStepsLogger.h"

#include <algorithm>

#include "analytics/events/ProgressEvents.h"
#include "saves/PrefKey.h"
#include "saves/PrefsManager.h"
#include "saves/time/SavedTimes.h"

namespace PrefKeys {
static const PrefKey<std::string> TutorialLoggerSavedTime{"tutorial_logger_saved_time"};
static const PrefKey<std::string> TutorialLoggerLastStart{"tutorial_logger_last_start"};
} // namespace PrefKeys

void TutorialStepsLogger::AddTutorialData(TutorialKey key, const char* name, int times) {
    _tutorialDatas.emplace(key, TutorialData{_number, name});
    _number += times;
}

void TutorialStepsLogger::On(TutorialKey key, const Signal<>& happened) {
    _lifetime.Add(happened.SubscribeOnce([this, key] { Log(key); }));
}

void TutorialStepsLogger::Log(TutorialKey key, int index) {
    // Remembered for the life of this logger only; the index lets the same key through once for
    // each of its numbers.
    if (!_logged.emplace(key, index).second) return;
    const TutorialData& step = _tutorialDatas.at(key);
    // The delta has to be taken before SaveTime below makes this moment the last step.
    _needs->progressEvents.LogTutorialStep(step.Number + index, step.Name, GetTimeDelta());
    SaveTime(_needs->prefsManager, _needs->clock, PrefKeys::TutorialLoggerSavedTime);
}

float TutorialStepsLogger::GetTimeDelta() const {
    const Instant last = LoadTime(_needs->prefsManager, _needs->clock, PrefKeys::TutorialLoggerSavedTime);
    // If the clock was set back, the difference is negative and 0 is reported.
    return std::max(0.f, std::chrono::duration<float>(_needs->clock.Now() - last).count());
}

// A visit that was killed at once hasn't ended the time away before it: what was skipped then counts no more.
void TutorialStepsLogger::SkipTimeAway(float seconds) const {
    PrefsManager& prefs = _needs->prefsManager;
    const Clock& clock = _needs->clock;
    auto away = std::chrono::duration_cast<Instant::duration>(std::chrono::duration<float>(seconds));
    // With an hour reported as away but the last start 60 seconds ago, only 60 seconds are skipped
    // now. This has to be read before the start is overwritten below.
    if (prefs.HasKey(PrefKeys::TutorialLoggerLastStart))
        away = std::clamp(clock.Now() - LoadTime(prefs, clock, PrefKeys::TutorialLoggerLastStart),
                          Instant::duration::zero(), away);
    const PrefsManager::Batch together(prefs);
    SaveTime(prefs, clock, PrefKeys::TutorialLoggerLastStart);
    if (prefs.HasKey(PrefKeys::TutorialLoggerSavedTime))
        SaveTime(prefs, clock, PrefKeys::TutorialLoggerSavedTime,
                 LoadTime(prefs, clock, PrefKeys::TutorialLoggerSavedTime) + away);
}
