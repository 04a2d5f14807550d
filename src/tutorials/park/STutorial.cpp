#include "tutorials/park/STutorial.h"

#include "engine/content/ContentKind.h"
#include "park/buildings/UIBuildingWindow.h"
#include "park/screen/GameScreen.h"
#include "tutorials/park/GlobalBuffTutorial.h"
#include "tutorials/park/IncomeBoosterTutorial.h"
#include "tutorials/park/LevelUpgradeTutorial.h"
#include "ui/base/MUI.h"
#include "ui/fade/FadeScreen.h"
#include "view/camera/MCamera.h"
#include "view/tapping/UIClickableZone.h"

static const ContentKind<STutorial> sTutorialKind;

void STutorial::Construct(const MCamera& camera, QueuedEventsController& queue, const MLevelUpgrades& levelUpgrades,
                          const GlobalBuffMediator& perks, const GlobalBuffStats& buffStats, IncomeBoostOffer& incomeBoostOffer,
                          const MRemoteConfig& remotes, PrefsManager& prefs, const GameStats& gameStats,
                          const LevelStats& levelStats) {
    _gameScreen = &_needs->mUI.GetWindow<GameScreen>();
    _needs->mUI.GetWindow<FadeScreen>().SetWorldCamera(camera.WorldCamera());

    AddTutorial<LevelUpgradeTutorial>(queue, _needs->mUI, levelUpgrades, prefs, gameStats, levelStats);
    AddTutorial<IncomeBoosterTutorial>(queue, remotes, _needs->mUI, incomeBoostOffer, gameStats);
    AddTutorial<GlobalBuffTutorial>(queue, _needs->mUI, perks, buffStats, prefs, gameStats);
    SubscribeAll();
}

bool STutorial::CanOpenFader() const { return _gameScreen->IsOpened.Get(); }

void STutorial::LockInteractive() {
    _needs->uIClickableZone.IsUnlocked = false;
    _needs->mUI.PooledUI().CloseWindows<UIBuildingWindow>();
    _gameScreen->CloseTray();
}

void STutorial::UnlockInteractive() { _needs->uIClickableZone.IsUnlocked = true; }
