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
    using BaseTutorial::BaseTutorial;
    void Construct();
    static constexpr auto Inject = &UnfinishedRunTutorial::Construct;

    bool IsNotEnded() const override;
    void Subscribe() override;

private:
    void OnReturned() const;

    friend Container;
    struct Needs {
        STutorial& sTutorial;
        MUI& mUI;
        const RunningLevel& runningLevel;
        const IdleRunningProgress& idleRunningProgress;
        const BossFightConfig& bossFightConfig;
        const PrefsManager& prefsManager;
        Texts& texts;
    };
    Given<Needs> _needs;
    Ref<MetaButton> _metaButton;
};
