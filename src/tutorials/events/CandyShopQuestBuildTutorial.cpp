/*
 * Leads the player to the quests of the candy shop after the machine game has been quit. Each step
 * subscribes to the event that starts the next: the dialogue closes, a light falls on the event
 * button, the opened window is scrolled through, a click ends that show, and closing the window
 * ends the lesson. Exits that are shut on the way are opened again by Hold. At last an arrow
 * points at the first station if it isn't built.
 */
#include "tutorials/events/CandyShopQuestBuildTutorial.h"

#include "analytics/events/CandyShopEvents.h"
#include "candyshop/machine/visit/CandyMachineGameCycle.h"
#include "candyshop/window/CandyShopEventPopup.h"
#include "candyshop/window/CandyShopUIMediator.h"
#include "core/stats/LevelStats.h"
#include "core/texts/Texts.h"
#include "engine/motion/Tweens.h"
#include "engine/scene/Scene.h"
#include "engine/widgets/Rect.h"
#include "engine/widgets/ScrollView.h"
#include "events/screen/OpenEventButton.h"
#include "park/introduction/SWorldArrow.h"
#include "park/levels/Level.h"
#include "park/levels/MGame.h"
#include "park/speech/PlayerDialogueScreen.h"
#include "park/stations/BuildingInfo.h"
#include "saves/PrefKey.h"
#include "saves/PrefsManager.h"
#include "tutorials/TutorialKind.h"
#include "tutorials/TutorialSystem.h"
#include "ui/base/MUI.h"
#include "ui/queue/LockableButton.h"

static const TutorialKind<CandyShopQuestBuildTutorial> candyShopQuestBuildTutorialKind;

namespace PrefKeys {
static const PrefKey<int> CandyShopQuestTutorialShown{"CandyShopQuestTutorialShown"};
}

static constexpr StationType FirstSweet = StationType::SweetBear;

CandyShopEventPopup& CandyShopQuestBuildTutorial::Popup() const { return _needs->mUI.GetWindow<CandyShopEventPopup>(); }

bool CandyShopQuestBuildTutorial::IsNotEnded() const {
    return _needs->prefsManager.GetInt(PrefKeys::CandyShopQuestTutorialShown) == 0;
}

void CandyShopQuestBuildTutorial::Subscribe() {
    Disposable.Add(_needs->candyMachineGameCycle.Quitted.SubscribeOnce([this] {
        AddEvent({"CandyMachineTutorial", 65});
    }));
}

void CandyShopQuestBuildTutorial::StartTutorial() {
    _needs->candyShopEvents.OnCandyTutorialStep("quests_tutorial", 2);
    // Saved as soon as the lesson starts, so one broken off halfway doesn't return.
    _needs->prefsManager.SetInt(PrefKeys::CandyShopQuestTutorialShown, 1);
    _locked.emplace(_needs->mGame.LevelNow().Owner());
    Hold([this] { _locked.reset(); });
    auto& dialogue = _needs->mUI.GetWindow<PlayerDialogueScreen>();
    dialogue.Initialize({.texts = {_needs->texts.Get("candy_quest_tutorial_0")}, .appearDelay = 0.4f});
    // Subscribed before the dialogue opens, so that its closing can't be missed.
    Disposable.Add(dialogue.Closing.SubscribeOnce([this] { ShowQuestWindowArrow(); }));
    dialogue.OpenByFade();
}

void CandyShopQuestBuildTutorial::ShowQuestWindowArrow() {
    CandyShopEventPopup& popup = Popup();
    _queuedEventsController.Mediator.AddToExceptions<CandyShopEventPopup>(1);
    // Until the list has been shown the player can't leave the window. The click gives back
    // closing and zoom, the hold also the exit button, whichever step the lesson ends at.
    popup.SetExitButtonInteractable(false);
    popup.SetCloseButtonInteractable(false);
    popup.CanZoom = false;
    Hold([&popup] {
        popup.ActivateBigButton(false);
        popup.SetExitButtonInteractable(true);
        popup.SetCloseButtonInteractable(true);
        popup.CanZoom = true;
    });
    OpenEventButton& button = _needs->candyShopUIMediator.Button();
    _mainTutorial.WaitAndShow(button.Owner(), TutorialName::CandyShopQuests,
                              [&button] { button.Lockable().ForceUnlock(); });
    Disposable.Add(FirstTrue(popup.IsOpened, [this] { OnQuestWindowOpened(); }));
    Disposable.Add(popup.Closed1.SubscribeOnce([this] { OnQuestWindowClosed(); }));
}

void CandyShopQuestBuildTutorial::OnQuestWindowOpened() {
    static constexpr Vec2 Around{50, 25}; // units
    static constexpr float Radius = 35;
    static constexpr double Delay = 0.5, Scrolling = 3; // seconds
    CandyShopEventPopup& popup = Popup();
    // Must come before the next request: hiding cancels requests that still wait, and would take
    // this one too.
    _mainTutorial.HideWindowFast();
    const Rect& list = *popup.Scroll().Owner().Find<Rect>();
    _mainTutorial.WaitAndShowRect(
        list.Size() + Around, Radius, popup.Scroll().Owner(), TutorialName::None,
        [this, &popup] {
            // The big button takes clicks from when the light opens, so a tap during the delay
            // doesn't end the show.
            popup.ActivateBigButton(true);
            Disposable.Add(popup.QuestAreaClicked.SubscribeOnce([this] { OnQuestFaderClicked(); }));
        },
        Delay);
    // Runs from 0 to 1 without waiting for the light; InOutBack overshoots a little at both ends.
    _scrolling = _needs->tweens.Value(0, 1, Scrolling, [&popup](float at) { popup.Scroll().SetNormalizedPosition(at); })
                     .With({Ease::InOutBack, 1})
                     .On(popup);
}

void CandyShopQuestBuildTutorial::OnQuestFaderClicked() {
    // Stopped first, or it would go on moving the list under the player's hand.
    _scrolling.Kill();
    CandyShopEventPopup& popup = Popup();
    popup.ActivateBigButton(false);
    popup.SetCloseButtonInteractable(true);
    popup.CanZoom = true;
    _mainTutorial.HideWindowFast();
}

void CandyShopQuestBuildTutorial::OnQuestWindowClosed() {
    // Ends first, which frees the buildings before the arrow invites the player to tap one.
    End();
    PointAtFirstStation();
}

void CandyShopQuestBuildTutorial::PointAtFirstStation() {
    const Reactive<int>& level = _needs->levelStats.Station(FirstSweet).UpgradedLevelNumber;
    // A station already built needs no arrow; otherwise the arrow stays until the level rises
    // above 0.
    if (level.Get() > 0) return;
    SWorldArrow& arrows = *_mainTutorial.Owner().Find<SWorldArrow>(); // a rule beside it
    arrows.ShowArrow(WorldArrowUsage::NextStep, _needs->mGame.LevelNow().Buildings.at(FirstSweet)->Owner());
    Disposable.Add(First(
        level, [](int now) { return now > 0; }, [&arrows](int) { arrows.HideArrow(WorldArrowUsage::NextStep); }));
}
