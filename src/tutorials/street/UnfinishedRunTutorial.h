#pragma once
#include "tutorials/BaseTutorial.h"

class BossFightConfig;
class IdleRunningProgress;
class MUI;
class MetaButton;
class PrefsManager;
class RunningLevel;
class STutorial;
class Texts;

// Who comes back to the park in the middle of a run hears that a Big Fish still waits: nothing is lost.
class UnfinishedRunTutorial : public BaseTutorial {
public:
    UnfinishedRunTutorial(STutorial& mainTutorial, MUI& ui, const RunningLevel& running,
                          const IdleRunningProgress& progress, const BossFightConfig& bosses, const PrefsManager& prefs,
                          Texts& texts);

    bool IsNotEnded() const override;
    void Subscribe() override;

private:
    void OnReturned() const;

    STutorial& _sTutorial;
    const MetaButton& _metaButton;
    const IdleRunningProgress& _progress;
    const BossFightConfig& _bosses;
    const PrefsManager& _prefs;
    Texts& _texts;
    const bool _useMeta;
};
