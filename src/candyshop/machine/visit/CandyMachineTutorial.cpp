/*
 * Teaches the claw machine with a real visit. Once the game is loaded and the fader is free, it
 * locks the other buildings and queues itself; when its turn comes, a dialogue plays, the camera
 * moves to the machine and an arrow waits for the tap. From there CandyMachineGameCycle leads, and
 * the machine's Quitted signal, raised at the end of that visit, brings control back here. Only
 * then is the tutorial marked as shown.
 */
#include "candyshop/machine/visit/CandyMachineTutorial.h"

#include "analytics/events/CandyShopEvents.h"
#include "candyshop/island/CandyEventLevel.h"
#include "candyshop/machine/level/CandyMachineLevelInfo.h"
#include "candyshop/machine/tokens/CandyMachineTutorialPopup.h"
#include "candyshop/machine/visit/CandyMachineGameCycle.h"
#include "core/texts/Texts.h"
#include "park/levels/MGame.h"
#include "park/speech/PlayerDialogueScreen.h"
#include "saves/PrefKey.h"
#include "saves/PrefsManager.h"
#include "tutorials/TutorialKind.h"
#include "tutorials/park/STutorial.h"
#include "ui/base/MUI.h"
#include "view/camera/CameraMover.h"
#include "view/camera/MCamera.h"
#include "view/tapping/MouseClickableObject.h"

namespace PrefKeys {
static const PrefKey<int> CandyMachineTutorialShown{"CandyMachineTutorialShown"};
}

static const TutorialKind<CandyMachineTutorial> candyMachineTutorialKind;

bool CandyMachineTutorial::IsNotEnded() const {
    return _needs->prefsManager.GetInt(PrefKeys::CandyMachineTutorialShown) == 0;
}

void CandyMachineTutorial::Subscribe() {
    Disposable.Add(_needs->mGame.GameLoaded.SubscribeOnce([this] { Run("begin at the machine", WaitForScreen()); }));
}

Task<> CandyMachineTutorial::WaitForScreen() {
    co_await Until{[this] { return _mainTutorial.CanOpenFader(); }};
    _locked.emplace(_needs->mGame.LevelNow().Owner()); // greetings may still come first
    AddEvent({"CandyMachineTutorial", 65});
}

CandyMachineLevelInfo& CandyMachineTutorial::Machine() const {
    return dynamic_cast<CandyEventLevel&>(_needs->mGame.LevelNow()).CandyMachineLevel();
}

// This one holds the queue: what it leads to must not wait there.
void CandyMachineTutorial::StartTutorial() {
    _needs->candyShopEvents.OnCandyTutorialStep("machine_tutorial", 1);
    auto& rules = _needs->mUI.GetWindow<CandyMachineTutorialPopup>();
    rules.SetCloseButtons(false);
    _queuedEventsController.Mediator.AddToExceptions<CandyMachineTutorialPopup>(1);
    // A queued visit would wait for this tutorial to end, while the tutorial waits for the visit
    // to be quitted, so neither could go on.
    _needs->candyMachineGameCycle.UseEventCreating = false;
    // Undoes the changes to the close buttons, the visit's way of starting and the lock. Whatever
    // else the tutorial switches for its own time needs its counterpart here.
    Hold([this, &rules] {
        rules.SetCloseButtons(true);
        _needs->candyMachineGameCycle.UseEventCreating = true;
        _locked.reset();
    });

    auto& dialogue = _needs->mUI.GetWindow<PlayerDialogueScreen>();
    dialogue.Initialize(
        {.texts = {_needs->texts.Get("candy_machine_tutorial_0"), _needs->texts.Get("candy_machine_tutorial_1"),
                   _needs->texts.Get("candy_machine_tutorial_2")},
         .appearDelay = 0.4f});
    // Subscribed before the window is shown, so that its closing can't be missed.
    Disposable.Add(dialogue.Closed1.SubscribeOnce([this] { ScrollCameraToMachine(); }));
    _needs->mUI.ShowWindowByFade<PlayerDialogueScreen>();
}

void CandyMachineTutorial::ScrollCameraToMachine() {
    CandyMachineLevelInfo& machine = Machine();
    _needs->mCamera.CameraMover().BlendToTarget(machine.CameraTarget().Position());
    _needs->sTutorial.ShowInPark(machine.FadeTarget(), TutorialName::CandyShopMachine);
    machine.TutorialArrow().SetActive(true);
    Disposable.Add(machine.MouseClickable().EventPointerUp.SubscribeOnce([this] { OnMachineTapped(); }));
    // Listens from before the tap, as the visit that will raise this begins without another call
    // to the tutorial.
    Disposable.Add(machine.Quitted.SubscribeOnce([this] { OnQuitted(); }));
}

// The same tap opens the rules of the machine.
void CandyMachineTutorial::OnMachineTapped() {
    _mainTutorial.HideWindowFast();
    Machine().TutorialArrow().SetActive(false);
    // The lock has done its work once the machine is tapped. Resetting it again at the end does
    // nothing, since the optional is empty by then.
    _locked.reset();
}

void CandyMachineTutorial::OnQuitted() {
    _needs->prefsManager.SetInt(PrefKeys::CandyMachineTutorialShown, 1);
    End();
}
