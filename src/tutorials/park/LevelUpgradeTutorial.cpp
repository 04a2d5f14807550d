#include "tutorials/park/LevelUpgradeTutorial.h"

#include "core/stats/GameStats.h"
#include "core/stats/LevelStats.h"
#include "economy/upgrades/LevelUpgradeScreen.h"
#include "economy/upgrades/MLevelUpgrades.h"
#include "economy/upgrades/UpgradeMenuButton.h"
#include "park/screen/BottomGameScreenPanel.h"
#include "park/screen/GameScreen.h"
#include "saves/PrefKey.h"
#include "saves/PrefKeys.h"
#include "saves/PrefsManager.h"
#include "tutorials/TutorialSystem.h"
#include "ui/base/MUI.h"
#include "ui/queue/LockableButton.h"
#include "ui/screen/ScreenButton.h"

static const TutorialKind<LevelUpgradeTutorial> levelUpgradeTutorialKind;

namespace PrefKeys {
static const PrefKey<int> LevelUpgradeTutorialForceCompleted{"Pref_Level_Upgrade_Tutorial_Force_Completed"};
}

void LevelUpgradeTutorial::Construct() {
    _button = *_needs->mUI.GetWindow<GameScreen>().Button("Upgrades").Owner().Find<UpgradeMenuButton>();
    _levelUpgradeScreen = _needs->mUI.GetWindow<LevelUpgradeScreen>();
}

bool LevelUpgradeTutorial::AnyBought() const { return _needs->mLevelUpgrades.LevelUpgradeSaveLoader().AnyBought(); }

bool LevelUpgradeTutorial::IsNotEnded() const {
    return !AnyBought() && !_needs->prefsManager.HasKey(PrefKeys::LevelUpgradeTutorialForceCompleted) &&
           _needs->gameStats.LevelNumber() == 0;
}

void LevelUpgradeTutorial::Subscribe() {
    const GameScreen& screen = _needs->mUI.GetWindow<GameScreen>();
    Disposable.Add(FirstTrue(screen.BottomGameScreenPanel().IsShown, [this] { WaitForMoney(); }));
}

void LevelUpgradeTutorial::WaitForMoney() {
    Disposable.Add(First(
        _needs->levelStats.Money, [this](double money) { return _button->CanUpgrade(money); },
        [this](double) {
            if (!AnyBought()) AddEvent({"LevelUpgradeTutorial", 70});
        }));
}

void LevelUpgradeTutorial::StartTutorial() {
    if (AnyBought()) {
        ForceEnd();
        return End();
    }
    _queuedEventsController.Mediator.AddToExceptions<LevelUpgradeScreen>(1);
    Disposable.Add(FirstTrue(_levelUpgradeScreen->IsOpened, [this] { _mainTutorial.HideWindow(); }));
    EndWith(*_levelUpgradeScreen);
    _mainTutorial.WaitAndShow(_button->Owner(), TutorialName::None, [this] { OnShown(); });
}

void LevelUpgradeTutorial::OnShown() {
    _button->LockableButton().ForceUnlock();
    ForceEnd();
}

void LevelUpgradeTutorial::ForceEnd() const {
    _needs->prefsManager.SetInt(PrefKeys::LevelUpgradeTutorialForceCompleted, 1);
}
