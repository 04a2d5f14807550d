/*
 * Takes the player from the city onto the road, through the dashes of the first run and in to the
 * boss. Teach covers the city, where the exit is held and the arrow is on the bank, then gives
 * control back and leaves the road to TeachDashes. There a dash is recognised by the progress it
 * makes, not by the tap, and between dashes the button is hidden and locked. What the runner says
 * is a task of its own, so it never holds up the dashes.
 */
#include "tutorials/street/IdleRunningTutorial.h"

#include "engine/scene/Scene.h"
#include "engine/widgets/Rect.h"
#include "meta/city/MetaMainScreen.h"
#include "meta/road/MIdleRunning.h"
#include "meta/road/window/IdleRunningAccelerationButton.h"
#include "meta/road/window/IdleRunningScreen.h"
#include "meta/road/window/MetaBubbleController.h"
#include "meta/road/window/RewardDashUI.h"
#include "meta/running/IdleRunningConfig.h"
#include "meta/running/IdleRunningProgress.h"
#include "meta/street/BossRunningController.h"
#include "tutorials/TutorialKind.h"
#include "tutorials/TutorialSystem.h"
#include "tutorials/steps/MetaTutorialStepsLogger.h"
#include "ui/base/MUI.h"

static const TutorialKind<IdleRunningTutorial> idleRunningTutorialKind;

CityObjectData* IdleRunningTutorial::Opens() const { return &City()._bankBuildingData; }

Task<> IdleRunningTutorial::Teach() {
    co_await Next{_needs->metaController.MetaEnabled};
    Begin(); // before any other lesson can: who has found two ideas already would be shown the deck at once
    co_await Next{_needs->metaController.Awaken};
    HoldExit();
    co_await Say({"IdleRunningMenuDialogue0", "IdleRunningMenuDialogue1"}, 0.5f);
    City().SwitchBuildingInteractableTo(City()._bankBuildingData, true);
    PointAt(*City()._bankBuildingData.UIRect, City());
    co_await Next{_needs->metaController.Street().SwitchedToIdle};
    HideArrow();
    GiveBack(); // on the road he is on his own, and may leave it for a while
    co_await Frames{2};
    Reached(TutorialKey::BankButtonClicked);
    co_await TeachDashes(dynamic_cast<MIdleRunning&>(*_needs->metaController.Street().IdleRunning()));
}

Task<> IdleRunningTutorial::TellOnRoad() const {
    LetRunnerSay("IdleRunningMechanicDialogue0", 0.2, MetaBubbleController::Always);
    co_await Seconds{6};
    LetRunnerSay("IdleRunningMechanicDialogue1", 0, 7);
}

// Only where neither money nor an ad takes him on can he leave before he has met the Big Fish.
void IdleRunningTutorial::HoldOnRoad(IdleRunningScreen& screen) {
    screen.SetExitLocked(!screen.AccelerationButton().IsTooDear() || screen.Owner().Find<RewardDashUI>()->CanBeUsed());
}

Task<> IdleRunningTutorial::TeachDashes(MIdleRunning& running) {
    auto& screen = _needs->mUI.GetWindow<IdleRunningScreen>();
    IdleRunningAccelerationButton& button = screen.AccelerationButton();
    Scene& street = _mainTutorial.In();
    // Tied to the life of the scene, so the talk ends with the street if it isn't cancelled
    // before.
    CancelSource telling(street.life.Token());
    street.tasks.Start("what the runner says", telling.Token(), TellOnRoad());
    PointAt(*button.Owner().Find<Rect>(), screen);
    const IdleRunningSingleLevelConfig& run = _needs->idleRunningConfig.GetLevelConfig(0);
    // The same product by which MetaTutorialStepsLogger reserves the numbers, so i stays within
    // them.
    const int dashes = run._stageAmount * run._tutorialSubStageAmount;
    for (int i = 0; i < dashes; ++i) {
        const int before = _needs->idleRunningProgress.AllSubStage().Get();
        // The condition also does work: each check sets the exit lock anew, as the price he can
        // pay and the ad may change while he waits.
        co_await Until{[this, before, &screen] {
            HoldOnRoad(screen);
            return _needs->idleRunningProgress.AllSubStage().Get() > before;
        }};
        _needs->metaTutorialStepsLogger.ReachedDash(i);
        button.SetLockTo(true);
        button.Hide();
        HideArrow();
        // When the run is complete, the wait for the end of the dash is left out; the two waits
        // after the loop follow the button instead.
        if (_needs->idleRunningProgress.IsLevelCompleted().Get()) break;
        co_await Next{running.Accelerator().AccelerationEndedCompletely};
        co_await ShowAgain(button);
    }
    telling.Cancel();
    // Cancel ends the task that talks; a bubble it has already put up is taken down here.
    screen.BubbleController().HideBubble();
    // First the ending has to begin, then to pass. The second wait alone would be over at once if
    // it hadn't begun yet.
    co_await Until{[&button] { return button.IsEndingNow.Get(); }};
    co_await Until{[&button] { return !button.IsEndingNow.Get(); }};
    co_await ShowAgain(button);
    co_await Next{button.Transited};
    Reached(TutorialKey::BossEnteringClicked);
    HideArrow();
}

// Brings the button back after a dash. It stays locked for the 0.35 seconds after Show, and the
// arrow comes only once it can be tapped.
Task<> IdleRunningTutorial::ShowAgain(IdleRunningAccelerationButton& button) {
    button.Show();
    co_await Seconds{0.35};
    button.SetLockTo(false);
    PointAt(*button.Owner().Find<Rect>(), _needs->mUI.GetWindow<IdleRunningScreen>());
}
