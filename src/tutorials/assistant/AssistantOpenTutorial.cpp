#include "tutorials/assistant/AssistantOpenTutorial.h"

#include "assistant/SAssistant.h"
#include "assistant/candidates/AssistantItemsController.h"
#include "assistant/visits/AssistantKeys.h"
#include "assistant/window/AssistantButton.h"
#include "assistant/window/AssistantInvitePlate.h"
#include "assistant/window/AssistantPopup.h"
#include "assistant/window/AssistantUIMediator.h"
#include "config/remote/MRemoteConfig.h"
#include "core/stats/LevelStats.h"
#include "core/texts/Texts.h"
#include "engine/scene/Scene.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Rect.h"
#include "park/employees/AssistantInfo.h"
#include "park/screen/GameScreen.h"
#include "park/screen/ScreenButton.h"
#include "park/speech/PlayerDialogueScreen.h"
#include "saves/PrefsManager.h"
#include "tutorials/NewestZone.h"
#include "tutorials/TutorialKind.h"
#include "tutorials/TutorialSystem.h"
#include "tutorials/street/ReceivingMetaCardTutorial.h"
#include "ui/base/MUI.h"
#include "ui/elements/UIArrow.h"
#include "ui/fade/FadeScreen.h"
#include "view/camera/CameraZoomModule.h"
#include "view/camera/MCamera.h"
#include "view/camera/QuestCameraMover.h"

static const TutorialKind<AssistantOpenTutorial> assistantOpenTutorialKind;

// Where the camera looks, in metres behind him: there is room above him for what brings him, then below him for words.
static constexpr float ToShower = 4.6f, ToWords = -3;
static constexpr float SeenAtLeast = 7; // metres, half of the height: he and his shower fit into a wide window, too

void AssistantOpenTutorial::Construct() {
    _popup = _needs->mUI.GetWindow<AssistantPopup>();
    _dialogue = _needs->mUI.GetWindow<PlayerDialogueScreen>();
}

bool AssistantOpenTutorial::IsNotEnded() const {
    return _needs->mRemoteConfig.GetBooleanValue("use_assistant") &&
           _needs->prefsManager.GetInt(AssistantKeys::TutorialShown) != 1;
}

void AssistantOpenTutorial::Subscribe() {
    _needs->sAssistant.IsHeldBack.Set(true);
    if (_needs->prefsManager.GetInt(AssistantKeys::TutorialSetShown) ==
        1) // the player left before anybody told him about them
        _needs->prefsManager.SetInt(AssistantKeys::TutorialSetShown, 0);
    _needs->sAssistant.UIMediator().SetAllowPopupOpen(false);
    Disposable.Add(_needs->sAssistant.UIMediator().ClickedTooEarly.Subscribe([this] {
        _wasTapped = true;
        if (_isAwaited) return OnTapped();
        Begin();
    }));
    Scene& scene = _mainTutorial.In();
    Disposable.Add(FirstTrue(_needs->sAssistant.WantsToCome, [this, &scene] {
        scene.tasks.Start("make room for the assistant", scene.life.Token(), LetHimCome());
    }));
    Disposable.Add(First(
        _needs->sAssistant.CurrentState(), [](AssistantState state) { return state == AssistantState::Animating; },
        [this](AssistantState) { LookAtHim(ToShower); }));
    Disposable.Add(First(
        _needs->sAssistant.CurrentState(), [](AssistantState state) { return state == AssistantState::Available; },
        [this, &scene](AssistantState) { scene.tasks.Start("greet the assistant", scene.life.Token(), Greet()); }));
}

// Not on the heels of another lesson, of a new zone or of whatever else took the screen.
Task<> AssistantOpenTutorial::LetHimCome() {
    static constexpr double Apart = 120; // seconds
    Scene& park = _mainTutorial.In();
    const Clock& clock = park.tasks.Time();
    double lastNews = clock.GameTime() - Apart;
    Subscriptions watching;
    watching.Add(_queuedEventsController.GlobalEventEnded.Subscribe([&] { lastNews = clock.GameTime(); }));
    const auto isTried = [&] {
        return IsNewestZoneTried(_needs->mGame, _needs->levelStats) && !ReceivingMetaCardTutorial::IsDue(park) &&
               clock.GameTime() - lastNews >= Apart;
    };
    do {
        co_await Until{isTried};
        co_await _mainTutorial.GoodMoment();
    } while (!isTried());
    _needs->sAssistant.IsHeldBack.Set(false);
}

Task<> AssistantOpenTutorial::Greet() {
    co_await _mainTutorial.Quiet(1);
    Begin();
}

void AssistantOpenTutorial::Begin() {
    if (!std::exchange(_hasBegun, true)) AddEvent({"OpenAssistantTutorial", 65});
}

void AssistantOpenTutorial::StartTutorial() {
    _needs->prefsManager.SetInt(AssistantKeys::TutorialShown, 1);
    Scene& scene = _mainTutorial.In();
    const bool isWaiting = _needs->sAssistant.CurrentState().Get() == AssistantState::Available;
    if (isWaiting && !_wasTapped)
        scene.tasks.Start("show the assistant", scene.life.Token(), ShowHim());
    else
        Teach();
}

// From as near as he can be seen whole, wherever in the park the player is.
void AssistantOpenTutorial::LookAtHim(float behind) const {
    if (!_mainTutorial.CanOpenFader()) return;
    _needs->mUI.GetWindow<GameScreen>().CloseTray();
    const CameraZoomModule& zoom = _needs->mCamera.ZoomModule();
    const float farther = (SeenAtLeast - zoom.MinFOV) / (zoom.MaxFOV - zoom.MinFOV); // below 0 where he fits anyway
    _needs->mCamera.QuestCameraMover().ZoomQuestCamera({_needs->sAssistant.Place() + Vec3(0, 0, behind), farther});
}

Task<> AssistantOpenTutorial::ShowHim() {
    static constexpr double GetsThere = 1.2; // seconds
    co_await Until{[this] { return _mainTutorial.CanOpenFader(); }};
    LookAtHim(ToWords);
    co_await Seconds{GetsThere};
    const Ref<Object> him = _needs->sAssistant.Assistant()->FadeTarget;
    _dialogue->Initialize(
        {.texts = {_needs->texts.Get("assistant_tutorial_0"), _needs->texts.Get("assistant_tutorial_0_1")},
         .appearDelay = 0.4f,
         .standsLeft = false,
         .shows = him});
    _dialogue->OpenByFade();
    co_await Next{_dialogue->Closed1};
    _needs->mUI.GetWindow<FadeScreen>().SetLabel(_needs->texts.Get("Tap me!"));
    _mainTutorial.WaitAndShow(*him, TutorialName::AssistantOpen, [this] {
        _mainTutorial.UnlockInteractive(); // he is in the park, and all else in the dark
        _isAwaited = true;
    });
}

void AssistantOpenTutorial::OnTapped() {
    _isAwaited = false;
    _mainTutorial.HideWindow();
    Teach();
}

void AssistantOpenTutorial::Teach() {
    _teaching = CancelSource(_mainTutorial.In().life.Token());
    _mainTutorial.In().tasks.Start("show who can be invited", _teaching.Token(), LeadToTheBest());
}

// Two others are looked at first. However the window closes, the lesson ends with it.
Task<> AssistantOpenTutorial::LeadToTheBest() {
    static constexpr double Opens = 0.5, CardComes = 1.1; // seconds
    co_await Seconds{Opens};
    const bool canBeAsked = _needs->sAssistant.CurrentState().Get() == AssistantState::Available; // else he was already
    if (canBeAsked) _popup->SetTutorialButtonsInteractable(false);
    _queuedEventsController.Mediator.AddToExceptions<AssistantPopup>(1);
    _needs->mUI.ShowWindowByFade<AssistantPopup>();
    Disposable.Add(_popup->Closed1.SubscribeOnce([this] { OnPopupClosed(); }));
    if (!canBeAsked) co_return;
    co_await Seconds{Opens};
    for (const char* term : {"assistant_tutorial_1", "assistant_tutorial_2"}) {
        const AssistantInvitePlate& plate = _popup->CurrentPlate();
        PointAt(plate.NextOfferButton(), term);
        co_await Next{plate.NextClicked};
        _mainTutorial.HideArrow(_arrow);
        _popup->ShowHint("");
        _popup->SetTutorialButtonsInteractable(false);
        co_await Seconds{CardComes};
    }
    PointAt(_popup->CurrentPlate().InviteButton(), "assistant_tutorial_3");
}

void AssistantOpenTutorial::PointAt(Button& button, const char* term) {
    const AssistantItemsController& candidates = _needs->assistantItemsController;
    _popup->ShowHint(_needs->texts.Get(term, candidates.GetGuestsPayMore(candidates.CurrentOutfit())));
    AssistantInvitePlate::Offer(button, true);
    _arrow = _mainTutorial.ShowArrowBeside(*button.Owner().Find<Rect>(), *_popup);
}

void AssistantOpenTutorial::OnPopupClosed() {
    _teaching.Cancel();
    _mainTutorial.HideArrow(_arrow);
    Release();
    EndEvent();
}

void AssistantOpenTutorial::Leave() {
    _isAwaited = false;
    Release();
    QueuedTutorial::Leave();
}

void AssistantOpenTutorial::Release() const {
    _needs->sAssistant.UIMediator().SetAllowPopupOpen(true);
    _popup->SetTutorialButtonsInteractable(true);
    _popup->ShowHint("");
    _needs->mCamera.QuestCameraMover().EndVisit();
    _needs->mUI.GetWindow<GameScreen>().Button("Assistant").Owner().Find<AssistantButton>()->ShowForGood();
}
