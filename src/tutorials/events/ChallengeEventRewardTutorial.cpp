/*
 * Waits for an active challenge to have a reward to take, then leads the player to it by one of
 * two ways. If the popup stays open already, StartInWindow works right there; otherwise an event
 * is queued, and StartTutorial lights the button on the main screen first. Both ways write the
 * pref key before they show anything, lock the popup and meet in ShowReward. Taking a reward gives
 * the popup back, and a challenge that leaves its active state ends the tutorial.
 */
#include "tutorials/events/ChallengeEventRewardTutorial.h"

#include "core/texts/Texts.h"
#include "engine/widgets/Rect.h"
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
#include "tutorials/TutorialKind.h"
#include "tutorials/TutorialSystem.h"
#include "ui/base/MUI.h"
#include "ui/elements/UIArrow.h"
#include "ui/queue/LockableButton.h"

static const TutorialKind<ChallengeEventRewardTutorial> challengeEventRewardTutorialKind;

static const PrefKey<int> ChallengeRewardTutorEnded{"PrefChallengeEventRewardTutorial_Ended"};

static bool IsActive(ChallengeEventState state) { return state == ChallengeEventState::Active; }

ChallengeEventPopup& ChallengeEventRewardTutorial::Popup() const { return _needs->challengeEventUIMediator.Popup(); }

bool ChallengeEventRewardTutorial::IsNotEnded() const {
    return _needs->mChallengeEvent.IsSwitchedOn() && !_needs->prefsManager.HasKey(ChallengeRewardTutorEnded);
}
void ChallengeEventRewardTutorial::Remember() const { _needs->prefsManager.SetInt(ChallengeRewardTutorEnded, 1); }

// With one reward waiting and none taken this is false; with two waiting and one taken it is true,
// since the count of taken ones alone is enough.
bool ChallengeEventRewardTutorial::IsEndedYet() const {
    const ChallengeEventProgress& progress = _needs->mChallengeEvent.Progress();
    return progress.AmountOfNonGotReward().Get() == 0 || progress.AmountOfGotReward().Get() > 0;
}

void ChallengeEventRewardTutorial::Subscribe() { Run("wait for the first reward of a challenge", WaitForReward()); }

Task<> ChallengeEventRewardTutorial::WaitForReward() {
    const auto& state = _needs->mChallengeEvent.Timer().CurrentEventState();
    const ChallengeEventProgress& progress = _needs->mChallengeEvent.Progress();
    co_await Frames{5};
    co_await Until{[&state] { return IsActive(state.Get()); }};
    co_await Frames{2};
    // A reward taken before now means the way is known: the key is written, so IsNotEnded turns
    // false, and nothing is shown.
    if (progress.AmountOfGotReward().Get() > 0) {
        Remember();
        co_return;
    }
    co_await Until{[&progress] { return progress.AmountOfNonGotReward().Get() > 0; }};
    // In an open window there is no button to lead to, so the queue is skipped and the steps run
    // inside this same task.
    if (StaysOpen(Popup()))
        co_await StartInWindow();
    else
        AddEvent({"ChallengeEventRewardTutorial", -1});
}

void ChallengeEventRewardTutorial::EndWithChallenge() {
    Disposable.Add(_needs->mChallengeEvent.Timer().CurrentEventState().SubscribeChanges([this](auto state) {
        if (!IsActive(state)) End();
    }));
}

void ChallengeEventRewardTutorial::StartTutorial() {
    // Written before the check, so that the early end below counts as done too. The check is
    // repeated because the queue may start this later than the event was added, with the reward
    // taken in between.
    Remember();
    if (IsEndedYet()) return End();
    EndWithChallenge();
    _mainTutorial.WaitAndShow(_needs->challengeEventUIMediator.Button().Owner(), TutorialName::None,
                              [this] { OnButtonShown(); });
}

void ChallengeEventRewardTutorial::OnButtonShown() {
    ChallengeEventUIMediator& mediator = _needs->challengeEventUIMediator;
    mediator.Button().Lockable().ForceUnlock();
    _queuedEventsController.Mediator.AddToExceptions<ChallengeEventPopup>(1);
    _arrow = _mainTutorial.ShowArrowBeside(*mediator.Button().Owner().Find<Rect>(), _needs->mUI.GetWindow<GameScreen>(),
                                           _needs->texts.Get("ChallengeRewardIsThere"));
    // The popup's coming is handled in two steps: at its opening the main screen's light and arrow
    // go and the lock is set, and only after the fade is the reward pointed at.
    Disposable.Add(mediator.Opening.SubscribeOnce([this] {
        _mainTutorial.HideWindowFast();
        _mainTutorial.HideArrow(_arrow);
        LockWindow();
    }));
    Disposable.Add(Popup().FadeCompleted.SubscribeOnce([this] { ShowReward(); }));
}

// The held action unlocks the popup also when the tutorial ends before OnRewardTaken, for example
// because the challenge ran out.
void ChallengeEventRewardTutorial::LockWindow() {
    Popup().SwitchLockedTo(true);
    Hold([this] { Popup().SwitchLockedTo(false); });
    EndWith(Popup());
}

// Whatever lies over the window is closed as the light comes.
Task<> ChallengeEventRewardTutorial::StartInWindow() {
    Remember();
    if (IsEndedYet()) co_return;
    EndWithChallenge();
    LockWindow();
    // This way has no handler for the popup's opening that would hide a light, so the hiding is
    // held for the end.
    Hold([this] { _mainTutorial.HideWindow(); });
    Popup().FocusOnStart();
    co_await Frames{2};
    ShowReward();
}

void ChallengeEventRewardTutorial::ShowReward() {
    static constexpr float Around = 20, Radius = 35; // units
    static constexpr double Delay = 0.1;             // seconds
    const LevelQuestPanel* panel = Popup().ContentController().FirstToTake();
    // With nothing left to take, the cleanup runs at once, so the popup does not stay locked
    // without a light.
    if (!panel) return OnRewardTaken();
    const Rect& button = *panel->Button().Owner().Find<Rect>();
    // The light covers the whole panel, widened by Around, while the arrow goes to the button
    // inside it. The callback keeps a reference to that button, so the panel has to outlive the
    // delay.
    _mainTutorial.WaitAndShowRect(
        panel->Owner().Find<Rect>()->Size() + Around, Radius, panel->Owner(), TutorialName::None,
        [this, &button] { OnRewardShown(button); }, Delay);
}

void ChallengeEventRewardTutorial::OnRewardShown(const Rect& button) {
    _arrow = _mainTutorial.ShowArrowInFront(button, Popup());
    // Only the content is opened here, once the light stands; the popup's own lock stays until
    // OnRewardTaken.
    Popup().ContentController().isLocked = false;
    Disposable.Add(First(
        _needs->mChallengeEvent.Progress().AmountOfGotReward(), [](int taken) { return taken > 0; },
        [this](int) { OnRewardTaken(); }));
}

// Gives the popup back without calling End: that is left to EndWith in LockWindow, or to the end
// of the challenge.
void ChallengeEventRewardTutorial::OnRewardTaken() {
    _mainTutorial.HideWindow();
    _mainTutorial.HideArrow(_arrow);
    Popup().SwitchLockedTo(false);
}
