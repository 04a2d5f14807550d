#include "tutorials/events/ChallengeEventRewardTutorial.h"

#include "core/texts/Texts.h"
#include "engine/scene/Scene.h"
#include "engine/widgets/Rect.h"
#include "engine/widgets/ScrollView.h"
#include "events/challenge/MChallengeEvent.h"
#include "events/challenge/window/ChallengeContentController.h"
#include "events/challenge/window/ChallengeEventPopup.h"
#include "events/challenge/window/ChallengeEventUIMediator.h"
#include "events/screen/OpenEventButton.h"
#include "park/screen/GameScreen.h"
#include "progression/quests/window/LevelQuestPanel.h"
#include "progression/quests/window/LevelQuestPanelButton.h"
#include "saves/PrefKey.h"
#include "saves/PrefsManager.h"
#include "tutorials/TutorialSystem.h"
#include "ui/base/MUI.h"
#include "ui/elements/UIArrow.h"
#include "ui/queue/LockableButton.h"

static const TutorialKind<ChallengeEventRewardTutorial> challengeEventRewardTutorialKind;

static const PrefKey<int> ChallengeRewardTutorEnded{"PrefChallengeEventRewardTutorial_Ended"};

void ChallengeEventRewardTutorial::Construct() {
    _gameScreen = _needs->mUI.GetWindow<GameScreen>();
    _popup = _needs->mUI.GetWindow<ChallengeEventPopup>();
}

bool ChallengeEventRewardTutorial::IsNotEnded() const {
    return _needs->mChallengeEvent.IsSwitchedOn() && !_needs->prefsManager.HasKey(ChallengeRewardTutorEnded);
}

void ChallengeEventRewardTutorial::Subscribe() {
    TeachWhoComes(*_popup);
    Disposable.Add(First(
        _needs->mChallengeEvent.Progress().AmountOfNonGotReward(), [](int waiting) { return waiting > 0; },
        [this](int) {
            LeadThere({"ChallengeEventRewardTutorial", -1});
        }));
    Disposable.Add(First(
        _needs->mChallengeEvent.Progress().AmountOfGotReward(), [](int taken) { return taken > 0; },
        [this](int) { End(); }));
}

void ChallengeEventRewardTutorial::End() const { _needs->prefsManager.SetInt(ChallengeRewardTutorEnded, 1); }

bool ChallengeEventRewardTutorial::CanTeachNow() const {
    return _needs->mChallengeEvent.Progress().AmountOfNonGotReward().Get() > 0 &&
           _needs->mChallengeEvent.Progress().AmountOfGotReward().Get() == 0;
}

void ChallengeEventRewardTutorial::StartTutorial() {
    End();
    if (!CanTeachNow()) return EndEvent(); // the player was quicker, or the event is over
    _queuedEventsController.Mediator.AddToExceptions<ChallengeEventPopup>(1);
    Disposable.Add(_popup->Closed1.SubscribeOnce([this] { EndEvent(); }));
    Disposable.Add(First(
        _needs->mChallengeEvent.Timer().CurrentEventState(),
        [](ChallengeEventState state) { return state != ChallengeEventState::Active; },
        [this](ChallengeEventState) { Leave(); }));
    _mainTutorial.WaitAndShow(_needs->challengeEventUIMediator.Button().Owner(), TutorialName::None,
                              [this] { OnFadeShown(); });
}

void ChallengeEventRewardTutorial::OnFadeShown() {
    _needs->challengeEventUIMediator.Button().Lockable().ForceUnlock();
    _arrow = _mainTutorial.ShowArrowBeside(*_needs->challengeEventUIMediator.Button().Owner().Find<Rect>(),
                                           *_gameScreen, _needs->texts.Get("ChallengeRewardIsThere"));
    Disposable.Add(FirstTrue(_popup->IsOpened, [this] {
        _mainTutorial.HideWindow();
        _mainTutorial.HideArrow(_arrow);
        TeachThere();
    }));
}

void ChallengeEventRewardTutorial::TeachThere() {
    End();
    _mainTutorial.StartRoutine("show the first reward of the challenge", PointAtReward());
}

Task<> ChallengeEventRewardTutorial::PointAtReward() {
    co_await Seconds{0.45}; // the window comes
    const LevelQuestPanel* panel = _popup->IsOpened.Get() ? _popup->ContentController().FirstToTake() : nullptr;
    if (!panel) co_return;
    _arrow = _mainTutorial.ShowArrowAtCorner(*panel->Button().Owner().Find<Rect>(), *_popup);
    const auto hide = [this] { _mainTutorial.HideArrow(_arrow); };
    Disposable.Add(_needs->mChallengeEvent.Progress().AmountOfGotReward().SubscribeChanges([hide](int) { hide(); }));
    Disposable.Add(_popup->Closing.SubscribeOnce(hide));
    Disposable.Add(_popup->_scroll->Moved.SubscribeOnce([hide](float) { hide(); }));
}
