#include "tutorials/park/STutorial.h"

#include "core/systems/Infos.h"
#include "park/characters/CharacterInfo.h"
#include "park/employees/EmployeeInfo.h"
#include "tutorials/park/LevelUpgradeTutorial.h"
#include "ui/base/MUI.h"
#include "ui/buildings/UIBuildingWindow.h"
#include "ui/dialogue/DialogueBubbleController.h"
#include "ui/fade/FadeScreen.h"
#include "ui/hud/GameScreen.h"
#include "view/camera/MCamera.h"
#include "view/tapping/UIClickableZone.h"

void STutorial::Construct(MUI& ui, const MCamera& camera, UIClickableZone& zone, QueuedEventsController& queue,
                          DialogueBubbleController& dialogues, Infos& infos, MLevelUpgrades& levelUpgrades,
                          PrefsManager& prefs, const GameStats& gameStats, const LevelStats& levelStats) {
    _mui = &ui;
    _gameScreen = &ui.GetWindow<GameScreen>();
    _uiClickableZone = &zone;
    _dialogueBubbleController = &dialogues;
    _infos = &infos;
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

void STutorial::ShowDialogueBubble(std::string text, double returningDelay) {
    StartRoutine("dialogue", ShowDialogue(std::move(text), returningDelay));
}

Task<> STutorial::ShowDialogue(std::string text, double returningDelay) {
    const auto& players = _infos->OfType<PlayerInfo>();
    co_await Until{[&] { return players.Count() > 0; }};
    DialogueInfo& speaker = *(*players.begin())->EmployeeInfo->CharacterInfo->DialogueInfo;
    const Ref<DialogueBubble> bubble = _dialogueBubbleController->GetDialogue(
        speaker, {.text = std::move(text), .type = DialogueBubbleType::Tutorial});
    co_await Seconds{returningDelay};
    _dialogueBubbleController->ReturnDialogue(bubble);
}
