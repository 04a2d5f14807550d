#pragma once
#include "tutorials/QueuedTutorial.h"

class GameStats;
class LevelUpgradeScreen;
class MLevelUpgrades;
class MUI;
class PrefsManager;
class UpgradeMenuButton;
struct LevelStats;

// Leads a new player to the level upgrades, as soon as the first one can be paid.
class LevelUpgradeTutorial : public QueuedTutorial {
public:
    LevelUpgradeTutorial(TutorialSystem& mainTutorial, QueuedEventsController& queue, MUI& ui,
                         const MLevelUpgrades& levelUpgrades, PrefsManager& prefs, const GameStats& gameStats,
                         const LevelStats& levelStats);

    bool IsNotEnded() const override;
    void Subscribe() override;

private:
    void WaitForMoney();
    void StartTutorial() override;
    void OnShown();
    void ForceEnd() const; // it never comes back
    bool AnyBought() const;

    MUI& _mui;
    UpgradeMenuButton& _button;
    LevelUpgradeScreen& _levelUpgradeScreen;
    const MLevelUpgrades& _mLevelUpgrades;
    PrefsManager& _prefs;
    const GameStats& _gameStats;
    const LevelStats& _levelStats;
};
