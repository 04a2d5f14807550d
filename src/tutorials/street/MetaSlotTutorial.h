#pragma once
#include "tutorials/BaseTutorial.h"

class LevelUpgradeScreen;
class MUI;
class PrefsManager;
class RunningLevel;

// Each later park has one more place for an idea: it opens before the eyes of who first looks at the park's upgrades.
class MetaSlotTutorial : public BaseTutorial {
public:
    MetaSlotTutorial(TutorialSystem& mainTutorial, MUI& ui, PrefsManager& prefs, const RunningLevel& running);

    bool IsNotEnded() const override;
    void Subscribe() override;

private:
    void Animate() const;

    const LevelUpgradeScreen& _upgrades;
    PrefsManager& _prefs;
    const bool _useMeta;
    const int _level; // of Wharf Street
};
