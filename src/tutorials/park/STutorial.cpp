#include "tutorials/park/STutorial.h"

#include "engine/content/ContentKind.h"
#include "park/buildings/UIBuildingWindow.h"
#include "park/screen/GameScreen.h"
#include "tutorials/park/LevelUpgradeTutorial.h"
#include "ui/base/MUI.h"
#include "ui/fade/FadeScreen.h"
#include "view/camera/MCamera.h"
#include "view/tapping/UIClickableZone.h"

static const ContentKind<STutorial> sTutorialKind;

void STutorial::Construct(MUI& ui, const MCamera& camera, UIClickableZone& zone, QueuedEventsController& queue,
                          const MLevelUpgrades& levelUpgrades, PrefsManager& prefs, const GameStats& gameStats,
                          const LevelStats& levelStats) {
    _mui = &ui;
    _gameScreen = &ui.GetWindow<GameScreen>();
    _uiClickableZone = &zone;
    ui.GetWindow<FadeScreen>().SetWorldCamera(camera.WorldCamera());

    AddTutorial<LevelUpgradeTutorial>(queue, ui, levelUpgrades, prefs, gameStats, levelStats);
    SubscribeAll();
}

bool STutorial::CanOpenFader() const { return _gameScreen->IsOpened.Get(); }

void STutorial::LockInteractive() {
    _uiClickableZone->IsUnlocked = false;
    _mui->PooledUI().CloseWindows<UIBuildingWindow>();
}

void STutorial::UnlockInteractive() { _uiClickableZone->IsUnlocked = true; }
