/*
 * Passes stage starts and ends on to the analytics events, each kind filtered by its own saved
 * mark of the furthest stage reported. The marks are in the prefs, and Reset puts both back to
 * zero so that stages count from the beginning again.
 */
#include "meta/running/DashAnalytics.h"

#include "analytics/events/MetaEvents.h"
#include "engine/content/Services.h"
#include "saves/PrefKey.h"
#include "saves/PrefsManager.h"

namespace PrefKeys {
static const PrefKey<int> LastDashStageStarted{"Dash_Analytics_PrefLastLevelStartedKey"},
    LastDashStageEnded{"Dash_Analytics_PrefLastLevelEndedKey"};
}

static const ServiceKind<DashAnalytics> dashAnalyticsKind;

static void ReportOnce(PrefsManager& prefs, std::string_view last, const EventOf<int, int>& report, int runnerLevel,
                       int stage) {
    // The mark holds stage + 1, so 0 means nothing was reported. After stage 2 it is 3: stage 1
    // gives 2 and is dropped, stage 3 gives 4 and is reported.
    if (stage + 1 <= prefs.GetInt(last)) return;
    prefs.SetInt(last, stage + 1);
    report(runnerLevel + 1, stage + 1);
}

void DashAnalytics::OnLevelStageStarted(int runnerLevel, int stage) {
    ReportOnce(_needs->prefsManager, PrefKeys::LastDashStageStarted, _needs->metaEvents.OnDashStageStarted, runnerLevel,
               stage);
}
void DashAnalytics::OnLevelStageEnded(int runnerLevel, int stage) {
    ReportOnce(_needs->prefsManager, PrefKeys::LastDashStageEnded, _needs->metaEvents.OnDashStageFinished, runnerLevel,
               stage);
}

void DashAnalytics::Reset() {
    const PrefsManager::Batch together(_needs->prefsManager);
    _needs->prefsManager.SetInt(PrefKeys::LastDashStageStarted, 0);
    _needs->prefsManager.SetInt(PrefKeys::LastDashStageEnded, 0);
}
