#include "tutorials/park/STutorial.h"

#include "engine/content/ContentKind.h"
#include "park/buildings/UIBuildingWindow.h"
#include "park/screen/GameScreen.h"
#include "tutorials/park/LevelUpgradeTutorial.h"
#include "ui/base/MUI.h"
#include "ui/fade/FadeScreen.h"
#include "view/camera/MCamera.h"
#include "view/input/UIClickableZone.h"

static const ContentKind<STutorial> sTutorialKind;

void STutorial::Construct(const MCamera& camera, QueuedEventsController& queue, const MLevelUpgrades& levelUpgrades,
                          PrefsManager& prefs, const GameStats& gameStats, const LevelStats& levelStats) {
    _gameScreen = &_needs->mUI.GetWindow<GameScreen>();
    _needs->mUI.GetWindow<FadeScreen>().SetWorldCamera(camera.WorldCamera());

    AddTutorial<LevelUpgradeTutorial>(queue, _needs->mUI, levelUpgrades, prefs, gameStats, levelStats);
    SubscribeAll();
}

bool STutorial::CanOpenFader() const { return _gameScreen->IsOpened.Get(); }

void STutorial::LockInteractive() {
    _needs->uIClickableZone.IsUnlocked = false;
    _needs->mUI.PooledUI().CloseWindows<UIBuildingWindow>();
    _gameScreen->CloseTray();
}

void STutorial::UnlockInteractive() { _needs->uIClickableZone.IsUnlocked = true; }
