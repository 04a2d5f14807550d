/*
 * Plays the introduction as a chain of tasks: Introduce runs Meet, where the player taps the
 * assistant in the park, then Choose, where two offers are passed over and the third is put
 * forward, and at last End. The steps suspend until the player acts or a dialogue closes. What
 * must be undone is given to Hold, so that it is released with the lesson at whatever step it
 * ends. A saved preference keeps the introduction from coming twice.
 */
#include "tutorials/assistant/AssistantOpenTutorial.h"

#include "assistant/SAssistant.h"
#include "assistant/candidates/AssistantItemsController.h"
#include "assistant/visits/AssistantKeys.h"
#include "assistant/window/AssistantButton.h"
#include "assistant/window/AssistantInvitePlate.h"
#include "assistant/window/AssistantPopup.h"
#include "assistant/window/AssistantUIMediator.h"
#include "config/remote/MRemoteConfig.h"
#include "config/remote/RemoteKeys.h"
#include "core/texts/Texts.h"
#include "engine/scene/Numbers.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Rect.h"
#include "park/buildings/marks/LockedBuildings.h"
#include "park/employees/AssistantInfo.h"
#include "park/levels/Level.h"
#include "park/levels/MGame.h"
#include "park/screen/GameScreen.h"
#include "park/speech/PlayerDialogueScreen.h"
#include "saves/PrefsManager.h"
#include "tutorials/TutorialKind.h"
#include "tutorials/park/STutorial.h"
#include "ui/base/MUI.h"
#include "ui/screen/ScreenButton.h"
#include "view/camera/CameraMover.h"
#include "view/camera/CameraZoomModule.h"
#include "view/camera/MCamera.h"
#include "view/camera/QuestCameraMover.h"

using enum AssistantState;

static const TutorialKind<AssistantOpenTutorial> assistantOpenTutorialKind;

bool AssistantOpenTutorial::IsNotEnded() const {
    return _needs->mRemoteConfig.GetBooleanValue(RemoteKeys::UseAssistant) &&
           _needs->prefsManager.GetInt(AssistantKeys::TutorialShown) != 1;
}

void AssistantOpenTutorial::Subscribe() {
    Disposable.Add(First(
        _needs->sAssistant.CurrentState(), [](AssistantState state) { return state == Available; },
        [this](AssistantState) {
            AddEvent({"OpenAssistantTutorial", 65});
        }));
}

void AssistantOpenTutorial::StartTutorial() {
    // Saved at the start, not the end: a player who quits halfway isn't introduced again.
    _needs->prefsManager.SetInt(AssistantKeys::TutorialShown, 1);
    Run("introduce the assistant", Introduce());
}

AssistantPopup& AssistantOpenTutorial::Candidates() const { return _needs->mUI.GetWindow<AssistantPopup>(); }

Task<> AssistantOpenTutorial::Introduce() {
    // The callback is empty; its captured pointer does the work, keeping the LockedBuildings alive
    // until the hold is dropped.
    Hold([others = std::make_shared<LockedBuildings>(_needs->mGame.LevelNow().Owner())] {}); // free as it goes
    // Meet forbids the popup and Choose allows it again; this covers a lesson that ends in
    // between.
    Hold([this] { _needs->sAssistant.UIMediator().SetAllowPopupOpen(true); });
    const AssistantState state = _needs->sAssistant.CurrentState().Get();
    // Meet is skipped when the popup stays open or the state is neither of these two; Choose runs
    // in each case.
    if (!StaysOpen(Candidates()) && (state == Available || state == Animating)) co_await Meet();
    co_await Choose();
    _needs->mUI.GetWindow<GameScreen>().Button("Assistant").Owner().Find<AssistantButton>()->ShowForGood();
    End();
}

Task<> AssistantOpenTutorial::Meet() {
    const AssistantInfo& him = *_needs->sAssistant.Assistant();
    CameraMover& mover = _needs->mCamera.CameraMover();
    CameraZoomModule& zoom = _needs->mCamera.ZoomModule();
    // Read before LookAtHim moves the camera, so that the end of Meet can take the player back to
    // the same view.
    const Vec3 wasAt = mover.Target();
    const float wasAsFar = zoom.TargetFOV();
    _mainTutorial.LockInteractive();
    _needs->sAssistant.UIMediator().SetAllowPopupOpen(false);
    LookAtHim();
    co_await Say({_needs->texts.Get("assistant_tutorial_0"), _needs->texts.Get("assistant_tutorial_0_1")},
                 him.FadeTarget);
    _needs->sTutorial.ShowInPark(*him.FadeTarget, TutorialName::AssistantOpen, _needs->texts.Get("Tap me!"));
    co_await Next{him.AssistantPushed};
    _mainTutorial.HideWindow();
    zoom.BlendFOV(wasAsFar);
    mover.BlendToTarget(wasAt);
}

// From as near as he can be seen whole, above the words.
void AssistantOpenTutorial::LookAtHim() const {
    static constexpr float ToWords = -3;    // metres behind him
    static constexpr float SeenAtLeast = 7; // metres, half of the height: he fits into a wide window, too
    const CameraZoomModule& zoom = _needs->mCamera.ZoomModule();
    // With MinFOV 5 and MaxFOV 15 this is (7 - 5) / 10 = 0.2 of the way out; with 10 and 15 it is
    // -0.6, which, unclamped, still means 7.
    const float farther = RemapUnclamped(SeenAtLeast, zoom.MinFOV, zoom.MaxFOV, 0, 1); // below 0 where he fits anyway
    const Vec3 place = _needs->sAssistant.Assistant()->Owner().Position() + Vec3(0, 0, ToWords);
    _needs->mCamera.QuestCameraMover().ZoomQuestCamera({place, farther});
}

Task<> AssistantOpenTutorial::Choose() {
    static constexpr double Opens = 0.5; // seconds
    co_await Seconds{Opens};
    AssistantPopup& candidates = Candidates();
    _queuedEventsController.Mediator.AddToExceptions<AssistantPopup>(1);
    _needs->mUI.ShowWindowByFade<AssistantPopup>();
    _needs->sAssistant.UIMediator().SetAllowPopupOpen(true);
    // Off while he is talked about, and off again after each click on the next offer, so that the
    // player can't skip ahead of the words; the hold turns them on if the lesson stops here.
    candidates.SetTutorialButtonsInteractable(false);
    Hold([&candidates] { candidates.SetTutorialButtonsInteractable(true); });
    co_await SayWhatHeBrings("assistant_tutorial_1");
    if (_needs->sAssistant.CurrentState().Get() == Available) { // else somebody is invited already
        // The first candidate had assistant_tutorial_1; each click brings the next, so 2 speaks of
        // the second and 3 of the third.
        for (const char* term : {"assistant_tutorial_2", "assistant_tutorial_3"}) {
            AssistantInvitePlate::Offer(candidates.CurrentPlate().NextOfferButton(), true);
            co_await Next{candidates.NextOfferClicked};
            candidates.SetTutorialButtonsInteractable(false);
            co_await SayWhatHeBrings(term);
        }
        AssistantInvitePlate::Offer(candidates.CurrentPlate().InviteButton(), true);
        co_await Next{candidates.Closing}; // or the best one was invited for an ad
    }
}

Task<> AssistantOpenTutorial::Say(std::vector<std::string> texts, Ref<Object> about) {
    auto& dialogue = _needs->mUI.GetWindow<PlayerDialogueScreen>();
    dialogue.Initialize({.texts = std::move(texts), .appearDelay = 0.4f, .standsLeft = false, .shows = about});
    _needs->mUI.ShowWindowByFade<PlayerDialogueScreen>();
    co_await Next{dialogue.Closing};
}

Task<> AssistantOpenTutorial::SayWhatHeBrings(const char* term) {
    // Read at each call, after the click has changed who is in front, so the words name the profit
    // of the one on show.
    const int percent = _needs->assistantItemsController.CurrentOutfit().GetTotalProfitPercent(_needs->outfitsConfig);
    co_await Say({_needs->texts.Get(term, percent)}, Candidates()._defaultBottomPlatePosition);
}
