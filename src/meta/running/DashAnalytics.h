#pragma once
#include "engine/scene/Given.h"

class Container;
class MetaEvents;
class PrefsManager;

// Reports each stage of a run once, however often the player comes back to it. The boss counts as one more stage.
class DashAnalytics {
public:
    void OnLevelStageStarted(int runnerLevel, int stage);
    void OnLevelStageEnded(int runnerLevel, int stage);
    void Reset(); // the next run begins

private:
    friend Container;
    struct Needs {
        const MetaEvents& metaEvents;
        PrefsManager& prefsManager;
    };
    Given<Needs> _needs;
};
