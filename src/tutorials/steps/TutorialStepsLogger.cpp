#include "tutorials/steps/TutorialStepsLogger.h"

#include <algorithm>

#include "analytics/MAnalytics.h"
#include "saves/PrefKey.h"
#include "saves/PrefsManager.h"
#include "saves/time/SavedTimes.h"

namespace PrefKeys {
static const PrefKey<std::string> TutorialLoggerSavedTime{"tutorial_logger_saved_time"};
}

void TutorialStepsLogger::AddTutorialData(TutorialKey key, const char* name, int times) {
    _tutorialDatas.emplace(key, TutorialData{_number, name});
    _number += times;
}

void TutorialStepsLogger::On(TutorialKey key, const Signal<>& happened) {
    _lifetime.Add(happened.SubscribeOnce([this, key] { Log(key); }));
}

void TutorialStepsLogger::Log(TutorialKey key, int index) {
    if (!_logged.emplace(key, index).second) return;
    const TutorialData& step = _tutorialDatas.at(key);
    _needs->mAnalytics.LogTutorialStep(step.Number + index, step.Name, GetTimeDelta());
    SaveTime(_needs->prefsManager, _needs->clock, PrefKeys::TutorialLoggerSavedTime);
}

float TutorialStepsLogger::GetTimeDelta() const {
    const Instant last = LoadTime(_needs->prefsManager, _needs->clock, PrefKeys::TutorialLoggerSavedTime);
    return std::max(0.f, std::chrono::duration<float>(_needs->clock.Now() - last).count());
}

void TutorialStepsLogger::SkipTimeAway(float seconds) const {
    if (!_needs->prefsManager.HasKey(PrefKeys::TutorialLoggerSavedTime)) return;
    const Instant last = LoadTime(_needs->prefsManager, _needs->clock, PrefKeys::TutorialLoggerSavedTime);
    const auto away = std::chrono::duration_cast<Instant::duration>(std::chrono::duration<float>(seconds));
    SaveTime(_needs->prefsManager, _needs->clock, PrefKeys::TutorialLoggerSavedTime, last + away);
}
