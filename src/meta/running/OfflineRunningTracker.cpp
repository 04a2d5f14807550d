/*
 * Measures how long the game was away and raises OfflineTimeElapsed with the seconds. A return
 * from a pause counts from the moment kept in memory, while Initialize counts from the exit time
 * in the saves. Listeners must be subscribed before Initialize is called.
 */
#include "meta/running/OfflineRunningTracker.h"

#include <cmath>

#include "engine/content/Services.h"
#include "engine/world/Application.h"
#include "saves/PrefKey.h"
#include "saves/PrefsManager.h"
#include "saves/time/SavedTimes.h"

namespace PrefKeys {
static const PrefKey<std::string> OfflineTrackerExitTime{"Offline_Tracker_GameExitTime_0"};
}

static const ServiceKind<OfflineRunningTracker> offlineRunningTrackerKind;

void OfflineRunningTracker::Construct(Application& application) {
    _lifetime.Add(application.Paused.Subscribe([this](bool isPaused) { OnPaused(isPaused); }));
    // Losing focus just saves the time; regaining it reports nothing.
    _lifetime.Add(application.FocusChanged.Subscribe([this](bool hasFocus) {
        if (!hasFocus) SaveExitTime();
    }));
    _lifetime.Add(application.Quitting.Subscribe([this] { SaveExitTime(); }));
}

void OfflineRunningTracker::Initialize() {
    // Drops a pending pause, so that its end doesn't report time that the saved exit time covers
    // already.
    _lastPauseTime.reset();
    Report(LoadTime(_needs->prefsManager, _needs->clock, PrefKeys::OfflineTrackerExitTime));
}

void OfflineRunningTracker::SaveExitTime() {
    SaveTime(_needs->prefsManager, _needs->clock, PrefKeys::OfflineTrackerExitTime);
}

void OfflineRunningTracker::SaveLastSeen() {
    _needs->prefsManager.SetStringWithNextWrite(PrefKeys::OfflineTrackerExitTime,
                                                ParseForSaves(_needs->clock, _needs->clock.Now()));
}

void OfflineRunningTracker::OnPaused(bool isPaused) {
    if (isPaused) {
        SaveExitTime();
        _lastPauseTime = _needs->clock.Now();
    } else if (const auto since = std::exchange(_lastPauseTime, std::nullopt)) {
        // The exchange has emptied the value, so a second resume without a pause between reports
        // nothing.
        Report(*since);
    }
}

void OfflineRunningTracker::Report(Instant since) const {
    const std::chrono::duration<float> away = _needs->clock.Now() - since;
    // A clock set back by 30 s counts as 30 s away, not as a negative time.
    OfflineTimeElapsed.Raise(std::abs(away.count()));
}
