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
    using QueuedTutorial::QueuedTutorial;
    void Construct();
    static constexpr auto Inject = &LevelUpgradeTutorial::Construct;

    bool IsNotEnded() const override;
    void Subscribe() override;

private:
    void WaitForMoney();
    void StartTutorial() override;
    void OnShown();
    void ForceEnd() const; // it never comes back
    bool AnyBought() const;

    friend Container;
    struct Needs {
        MUI& mUI;
        const MLevelUpgrades& mLevelUpgrades;
        PrefsManager& prefsManager;
        const GameStats& gameStats;
        const LevelStats& levelStats;
    };
    Given<Needs> _needs;
    Ref<UpgradeMenuButton> _button;
    Ref<LevelUpgradeScreen> _levelUpgradeScreen;
};
