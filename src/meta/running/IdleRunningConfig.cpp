/*
 * Reads the settings of the run from its document, rejects values that the run can't work with,
 * and picks the division for a given run.
 */
#include "meta/running/IdleRunningConfig.h"

#include <algorithm>

#include "engine/content/Services.h"
#include "engine/content/Templates.h"

static const ServiceKind<IdleRunningConfig> idleRunningConfigKind;
static const DocumentKind idleRunningDocumentKind("config/IdleRunning", [](ContentCheck& check, const std::string&) {
    const IdleRunningConfig all(check.templates);
});

IdleRunningConfig::IdleRunningConfig(Templates& templates) { templates.ReadInto(*this, "config/IdleRunning"); }

const IdleRunningSingleLevelConfig& IdleRunningConfig::GetLevelConfig(int runnerLevel) const {
    // With three entries, run 5 gets index 2. The list must not be empty, or size() - 1 would wrap
    // around.
    return _levelConfigs[std::min(static_cast<std::size_t>(runnerLevel), _levelConfigs.size() - 1)];
}

void IdleRunningConfig::CheckSettings(const ContentCheck&) const {
    if (_accelerationMultiplier <= 1) throw ContentError("/_accelerationMultiplier", "a dash is faster than a walk");
    if (_levelConfigs.empty()) throw ContentError("/_levelConfigs", "there is no run");
    // IdleRunningProgress clamps saved positions to these counts minus 1, so a count of 0 would
    // give it an upper bound below 0.
    for (const IdleRunningSingleLevelConfig& run : _levelConfigs)
        if (std::min({run._stageAmount, run._tutorialSubStageAmount, run._minSubStagesAmount}) < 1)
            throw ContentError("/_levelConfigs", "a run has stages, and these have sub-stages");
}
