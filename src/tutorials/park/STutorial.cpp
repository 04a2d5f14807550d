/*
 * Gives a park's tutorials what they share: a lock on taps, a light on something in the park and a
 * speech bubble of the player's employee. The locks live as long as their handles, so
 * LockInteractive and ShowInPark store one each and UnlockInteractive drops both. Construct has to
 * run first, as the other methods use the game screen it looks up.
 */
#include "tutorials/park/STutorial.h"

#include "core/systems/Infos.h"
#include "core/systems/ParkSession.h"
#include "engine/scene/Scene.h"
#include "park/buildings/UIBuildingWindow.h"
#include "park/characters/CharacterInfo.h"
#include "park/employees/EmployeeInfo.h"
#include "park/screen/GameScreen.h"
#include "park/speech/DialogueBubbleController.h"
#include "ui/base/MUI.h"
#include "ui/fade/FadeScreen.h"
#include "view/camera/MCamera.h"
#include "view/input/InputZoned.h"
#include "view/input/UIClickableZone.h"

static const ServiceKind<STutorial, TutorialSystem> sTutorialKind;

void STutorial::Construct(const MCamera& camera) {
    _gameScreen = &_needs->mUI.GetWindow<GameScreen>();
    _needs->mUI.GetWindow<FadeScreen>().SetWorldCamera(camera.WorldCamera());

    // The tutorials have to exist before they are subscribed, and the game screen is already set
    // in case one asks CanOpenFader.
    MakeTutorials();
    SubscribeAll();
}

bool STutorial::CanOpenFader() const { return _gameScreen->IsOpened.Get(); }

void STutorial::LockInteractive() {
    _parkLock = _needs->uIClickableZone.Lock();
    _needs->mUI.PooledUI().CloseWindows<UIBuildingWindow>();
    _gameScreen->CloseTray();
}

void STutorial::UnlockInteractive() {
    // Dropping the handles is what releases taps and camera; the camera's was taken in ShowInPark,
    // not in LockInteractive.
    _parkLock.reset();
    _cameraHeld.reset();
}

void STutorial::ShowInPark(Object& target, TutorialName tutorialName, std::string label) {
    auto& light = _needs->mUI.GetWindow<FadeScreen>();
    HideWindowFast();
    CloseWhatCovers(_gameScreen->Owner());
    _cameraHeld = _needs->inputZoned.HoldCamera();
    light.SetTarget({.TutorialName = tutorialName, .Target = target}, true, true);
    light.SetLabel(std::move(label));
    light.OpenByFade();
}

void STutorial::ShowDialogueBubble(std::string text, double seconds) {
    StartRoutine("the player's employee speaks", Say(std::move(text), seconds));
}

Task<> STutorial::Say(std::string text, double seconds) {
    // The employee may not be registered yet, so this looks again every frame and then takes the
    // first one.
    const auto& players = _needs->infos.OfType<PlayerInfo>();
    while (players.Count() == 0) co_await Frames{1};
    const EmployeeInfo& player = *(*players.begin())->EmployeeInfo;
    const Ref<DialogueBubble> bubble = _needs->dialogueBubbleController.GetDialogue(
        *player.CharacterInfo->DialogueInfo, {.text = std::move(text), .type = DialogueBubbleType::Tutorial});
    co_await Seconds{seconds};
    _needs->dialogueBubbleController.ReturnDialogue(bubble);
}
