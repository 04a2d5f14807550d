#pragma once
#include "tutorials/BaseTutorial.h"

class LevelUpgradeScreen;
class MUI;
class PrefsManager;
class RunningLevel;

// Each later park has one more place for an idea: it opens before the eyes of who first looks at the park's upgrades.
class MetaSlotTutorial : public BaseTutorial {
public:
    using BaseTutorial::BaseTutorial;
    void Construct();
    static constexpr auto Inject = &MetaSlotTutorial::Construct;

    bool IsNotEnded() const override;
    void Subscribe() override;

private:
    void Animate() const;

    friend Container;
    struct Needs {
        MUI& mUI;
        PrefsManager& prefsManager;
        const RunningLevel& runningLevel;
    };
    Given<Needs> _needs;
    Ref<LevelUpgradeScreen> _upgrades;
    int _level = 0; // of Wharf Street
};
