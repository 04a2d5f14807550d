/*
 * Waits for the challenge event to wake, then subscribes its button and popup to it for as long as
 * this component lives. The popup's signals come back here and lead to the leaderboard, the
 * contents of the box or the claim of the chest. The button and the announcement popup both open
 * the challenge window through OpenEventWindow.
 */
#include "events/challenge/window/ChallengeEventUIMediator.h"

#include "core/audio/MAudio.h"
#include "engine/content/Services.h"
#include "events/challenge/ChallengeAnnouncePopups.h"
#include "events/challenge/MChallengeEvent.h"
#include "events/challenge/window/ChallengeEventPopup.h"
#include "events/rivals/LeaderBoardPopup.h"
#include "events/screen/EventAnnounceIcon.h"
#include "events/screen/OpenEventButton.h"
#include "park/screen/GameScreen.h"
#include "rewards/boxes/opening/LootBoxScreen.h"
#include "rewards/boxes/window/LootBoxUIMediator.h"
#include "ui/base/MUI.h"
#include "ui/screen/ScreenButton.h"

static const ServiceKind<ChallengeEventUIMediator> challengeEventUIMediatorKind;

// An empty subclass that gives this template instance a name of its own, which the description and
// the content kind below use.
class ChallengeAnnounceIcon : public EventAnnounceIcon<MChallengeEvent> {};
BOOST_DESCRIBE_STRUCT(ChallengeAnnounceIcon, (AnnounceIcon), ())
static const ContentKind<ChallengeAnnounceIcon> challengeAnnounceIconKind;

OpenEventButton& ChallengeEventUIMediator::Button() const {
    // The object behind the "Challenge" button must carry an OpenEventButton, as the result of
    // Find is dereferenced.
    return *_needs->mUI.GetWindow<GameScreen>().Button("Challenge").Owner().Find<OpenEventButton>();
}
ChallengeEventPopup& ChallengeEventUIMediator::Popup() const { return _needs->mUI.GetWindow<ChallengeEventPopup>(); }

void ChallengeEventUIMediator::Wake() {
    // An event that is switched off gets no subscriptions from here, so its button and popup stay
    // unconnected.
    if (_needs->mChallengeEvent.IsSwitchedOn())
        _lifetimeDisposables.Add(FirstTrue(_needs->mChallengeEvent.IsAwake, [this] { OnAwake(); }));
}

void ChallengeEventUIMediator::OnAwake() {
    MChallengeEvent& event = _needs->mChallengeEvent;
    const ChallengeEventProgress& progress = event.Progress();
    OpenEventButton& button = Button();
    ChallengeEventPopup& popup = Popup();
    // The lambdas below hold references to the event, the button and the popup, so these must live
    // until OnDestroy clears the subscriptions.
    Subscriptions& lifetime = _lifetimeDisposables;

    lifetime.Add(popup.IsOpened.Subscribe([&event](bool isOpened) { event.IsLookedAt.Set(isOpened); }));
    lifetime.Add(button.Clicked().Subscribe([this] { OpenEventWindow(); }));
    button.Follow(event.Timer());
    // Works one way: a false value is ignored, so nothing here switches the button back.
    lifetime.Add(progress.IsChallengeCompleted().Subscribe([&button](bool isCompleted) {
        if (isCompleted) button.SwitchToCompleted();
    }));
    lifetime.Add(progress.NotificatorStatus().Subscribe([&button](bool isShown) { button.SetMarker(isShown); }));

    lifetime.Add(popup.ChallengeRewardClicked.Subscribe([this] { ClaimChest(); }));
    lifetime.Add(popup.InfoButtonClicked.Subscribe(
        [this, &event] { _needs->lootBoxUIMediator.ShowLootInfoBox(event.Chest()._type); }));
    lifetime.Add(popup.OpenLeaderBoardClicked.Subscribe([this] { OpenLeaderBoard(); }));
    _needs->mUI.GetWindow<ChallengeActiveAnnouncePopup>().Init(event.Timer(), popup, [this] { OpenEventWindow(); });
}

void ChallengeEventUIMediator::OpenEventWindow() {
    // Raised before the popup opens, so listeners can act ahead of it.
    Opening.Raise();
    Popup().OpenByFade();
}

void ChallengeEventUIMediator::OpenLeaderBoard() const {
    MChallengeEvent& event = _needs->mChallengeEvent;
    event.Progress().DisableLeaderBoardMarker();
    auto& ranking = _needs->mUI.GetWindow<LeaderBoardPopup>();
    // The ranking gets its rivals, timer and texts before it opens.
    ranking.Initialize(
        {event.Rivals(), event.Timer(), {"ChallengeLeaderBoard"}, event.GetChallengeNumber(), "ChallengeRankingRule"});
    ranking.OpenByFade();
}

void ChallengeEventUIMediator::ClaimChest() {
    _needs->mChallengeEvent.ClaimChest([this] {
        _needs->mChallengeEvent.Progress().EnableLeaderBoardMarker();
        // The confetti waits until the loot box screen has closed. SubscribeOnce keeps a later
        // closing of that screen from playing it again.
        _lifetimeDisposables.Add(_needs->mUI.GetWindow<LootBoxScreen>().Closed1.SubscribeOnce([this] {
            Popup().PlayConfetti();
            _needs->mAudio.PlaySound(AudioEvent::ChallengeEventCompleted);
        }));
    });
}
