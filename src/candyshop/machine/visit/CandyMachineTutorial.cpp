#include "candyshop/machine/visit/CandyMachineTutorial.h"

#include "analytics/MAnalytics.h"
#include "candyshop/island/CandyEventLevel.h"
#include "candyshop/machine/level/CandyMachineLevelInfo.h"
#include "candyshop/machine/tokens/CandyMachineTutorialPopup.h"
#include "candyshop/machine/visit/CandyMachineGameCycle.h"
#include "core/texts/Texts.h"
#include "engine/scene/Scene.h"
#include "engine/world/physics/Collider.h"
#include "park/buildings/BuildingUI.h"
#include "park/levels/MGame.h"
#include "park/speech/PlayerDialogueScreen.h"
#include "saves/PrefKey.h"
#include "saves/PrefsManager.h"
#include "tutorials/TutorialKind.h"
#include "tutorials/TutorialSystem.h"
#include "ui/base/MUI.h"
#include "ui/fade/FadeScreen.h"
#include "view/camera/CameraMover.h"
#include "view/camera/MCamera.h"
#include "view/tapping/MouseClickableObject.h"

namespace PrefKeys {
static const PrefKey<int> CandyMachineTutorialShown{"CandyMachineTutorialShown"};
}

static const TutorialKind<CandyMachineTutorial> candyMachineTutorialKind;

CandyMachineTutorial::CandyMachineTutorial(TutorialSystem& mainTutorial, QueuedEventsController& queue, MUI& ui,
                                           MGame& game, const MCamera& camera, CandyMachineGameCycle& cycle,
                                           PrefsManager& prefs, Texts& texts, MAnalytics& analytics)
    : QueuedTutorial(mainTutorial, queue),
      _ui(ui),
      _game(game),
      _camera(camera),
      _cycle(cycle),
      _prefs(prefs),
      _texts(texts),
      _analytics(analytics) {}

bool CandyMachineTutorial::IsNotEnded() const { return _prefs.GetInt(PrefKeys::CandyMachineTutorialShown) == 0; }

void CandyMachineTutorial::Subscribe() {
    Disposable.Add(_game.GameLoaded.SubscribeOnce([this] {
        _mainTutorial.In().tasks.Start("begin at the machine", _mainTutorial.In().life.Token(), WaitForScreen());
    }));
}

Task<> CandyMachineTutorial::WaitForScreen() {
    co_await Until{[this] { return _mainTutorial.CanOpenFader(); }};
    AddEvent({"CandyMachineTutorial", 65});
}

void CandyMachineTutorial::LockBuildings() {
    for (BuildingUI* building : _game.LevelNow().Owner().FindAllBelow<BuildingUI>()) {
        auto* collider = building->Owner().Find<BoxCollider>();
        if (!collider->IsActive()) continue;
        collider->SetEnabled(false);
        building->LockIcon(true);
        _locked.emplace_back(*building);
    }
}

void CandyMachineTutorial::UnlockBuildings() {
    for (const Ref<BuildingUI>& building : std::exchange(_locked, {})) {
        if (!building) continue;
        building->Owner().Find<BoxCollider>()->SetEnabled(true);
        building->LockIcon(false);
    }
}

CandyMachineLevelInfo& CandyMachineTutorial::Machine() const {
    return dynamic_cast<CandyEventLevel&>(_game.LevelNow()).CandyMachineLevel();
}

// This one holds the queue: what it leads to must not wait there.
void CandyMachineTutorial::StartTutorial() {
    _analytics.OnCandyTutorialStep("machine_tutorial", 1);
    _ui.GetWindow<CandyMachineTutorialPopup>().SetCloseButtons(false);
    _queuedEventsController.Mediator.AddToExceptions<CandyMachineTutorialPopup>(1);
    _cycle.UseEventCreating = false;
    LockBuildings();

    auto& dialogue = _ui.GetWindow<PlayerDialogueScreen>();
    std::vector<std::string> words{_texts.Get("candy_machine_tutorial_0"), _texts.Get("candy_machine_tutorial_1"),
                                   _texts.Get("candy_machine_tutorial_2")};
    if (_cycle.IsBrokenOff()) words = {_texts.Get("candy_machine_tutorial_go_on")};
    dialogue.Initialize({.texts = std::move(words), .appearDelay = 0.4f});
    Disposable.Add(dialogue.Closed1.SubscribeOnce([this] { ScrollCameraToMachine(); }));
    _ui.ShowWindowByFade<PlayerDialogueScreen>();
}

void CandyMachineTutorial::ScrollCameraToMachine() {
    CandyMachineLevelInfo& machine = Machine();
    _camera.CameraMover().BlendToTarget(machine.CameraTarget().Position());
    auto& light = _ui.GetWindow<FadeScreen>();
    light.SetTarget({.TutorialName = TutorialName::CandyShopMachine, .Target = machine.FadeTarget()}, true, true);
    _ui.ShowWindowByFade<FadeScreen>();
    Disposable.Add(machine.MouseClickable().EventPointerUp.SubscribeOnce([this] { OnMachineTapped(); }));
    Disposable.Add(machine.Quitted.SubscribeOnce([this] { OnQuitted(); }));
}

// The same tap opens the rules of the machine.
void CandyMachineTutorial::OnMachineTapped() {
    _ui.CloseWindow<FadeScreen>();
    UnlockBuildings();
}

void CandyMachineTutorial::OnQuitted() {
    _cycle.UseEventCreating = true;
    _prefs.SetInt(PrefKeys::CandyMachineTutorialShown, 1);
    EndEvent();
}
