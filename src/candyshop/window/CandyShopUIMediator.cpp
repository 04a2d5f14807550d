/*
 * Connects the candy event to its button on the main screen and to its windows. The timer, the
 * progress, the rivals and the badges decide how the button looks; clicks go the other way and
 * open the window that fits the timer's state. Two combined values, _isLookedAt and _isMarked, are
 * built here from pairs of sources and then followed like single ones.
 */
#include "candyshop/window/CandyShopUIMediator.h"

#include "candyshop/badges/CandyShopAchievements.h"
#include "candyshop/event/MCandyShopEvent.h"
#include "candyshop/progress/CandyShopProgress.h"
#include "candyshop/progress/CandyShopRivals.h"
#include "candyshop/window/CandyShopAnnouncePopups.h"
#include "candyshop/window/CandyShopDifficultyPopup.h"
#include "candyshop/window/CandyShopEventPopup.h"
#include "engine/content/Services.h"
#include "events/rivals/LeaderBoardPopup.h"
#include "events/screen/EventAnnounceIcon.h"
#include "events/screen/OpenEventButton.h"
#include "park/screen/GameScreen.h"
#include "ui/base/MUI.h"
#include "ui/screen/ScreenButton.h"

using enum ChallengeEventState;

static const ServiceKind<CandyShopUIMediator> candyShopUIMediatorKind;

// Adds no code: it gives this use of the template a type of its own to describe and register.
class CandyShopAnnounceIcon : public EventAnnounceIcon<MCandyShopEvent> {};
BOOST_DESCRIBE_STRUCT(CandyShopAnnounceIcon, (AnnounceIcon), ())
static const ContentKind<CandyShopAnnounceIcon> candyShopAnnounceIconKind;

OpenEventButton& CandyShopUIMediator::Button() const {
    return *_needs->mUI.GetWindow<GameScreen>().Button("CandyShop").Owner().Find<OpenEventButton>();
}

void CandyShopUIMediator::Wake() {
    // While the event is switched off nothing is subscribed, neither to the windows nor to the
    // button.
    if (!_needs->mCandyShopEvent.IsSwitchedOn()) return;
    FollowWindows();
    FollowButton();
}

void CandyShopUIMediator::FollowWindows() {
    auto& popup = _needs->mUI.GetWindow<CandyShopEventPopup>();
    auto& choice = _needs->mUI.GetWindow<CandyShopDifficultyPopup>();
    // Either window counts, so the event is still looked at while the difficulty is being chosen
    // and its own popup is not open.
    _isLookedAt.emplace([](bool isOpened, bool isChoosing) { return isOpened || isChoosing; }, popup.IsOpened,
                        choice.IsOpened);
    MCandyShopEvent& event = _needs->mCandyShopEvent;
    _lifetimeDisposables.Add(_isLookedAt->Value().Subscribe([&event](bool isOn) { event.IsLookedAt.Set(isOn); }));
    _lifetimeDisposables.Add(popup.OpenLeaderBoardClicked.Subscribe([this] { OpenLeaderBoard(); }));

    _needs->mUI.GetWindow<CandyShopComingSoonPopup>().Initialize(event.Timer());
    // The announcement gets the same action as the button, so it too opens only what the timer's
    // state allows.
    _needs->mUI.GetWindow<CandyShopActiveAnnouncePopup>().Init(event.Timer(), popup, [this] { OnButtonClicked(); });
}

void CandyShopUIMediator::FollowButton() {
    OpenEventButton& button = Button();
    CandyShopRivals& rivals = _needs->candyShopRivals;
    const IEventTimer& timer = _needs->mCandyShopEvent.Timer();
    button.Follow(timer);
    _lifetimeDisposables.Add(button.Clicked().Subscribe([this] { OnButtonClicked(); }));
    // Needs both an active event and its completion, which can come in either order; so it is
    // called on changes of the one and of the other. It only switches to completed, never back.
    const auto showCompletion = [&button, &timer, &progress = _needs->candyShopProgress] {
        const bool isOn = timer.CurrentEventState().Get() == Active; // else it counts down to the next one
        if (isOn && progress.EventCompletedReactive().Get()) button.SwitchToCompleted();
    };
    _lifetimeDisposables.Add(
        timer.CurrentEventState().Subscribe([showCompletion](ChallengeEventState) { showCompletion(); }));
    _lifetimeDisposables.Add(_needs->candyShopProgress.EventCompletedReactive().SubscribeChanges(
        [showCompletion](bool) { showCompletion(); }));
    // Completing the event marks the ranking as new, until OpenLeaderBoard takes the mark away.
    _lifetimeDisposables.Add(_needs->candyShopProgress.JustCompleted.Subscribe([&rivals] { rivals.Mark(true); }));
    // One marker stands for two things: with the ranking seen but a new badge waiting, it stays
    // on.
    _isMarked.emplace([](bool isRankingNew, bool isBadgeNew) { return isRankingNew || isBadgeNew; }, rivals.IsMarked(),
                      _needs->candyShopAchievements.HaveNewAchievements());
    _lifetimeDisposables.Add(_isMarked->Value().Subscribe([&button](bool isShown) { button.SetMarker(isShown); }));
}

void CandyShopUIMediator::OnButtonClicked() const {
    // Read at the time of the click. In states other than these two a click opens nothing.
    const ChallengeEventState state = _needs->mCandyShopEvent.Timer().CurrentEventState().Get();
    if (state == Active) _needs->mUI.ShowWindowByFade<CandyShopEventPopup>();
    if (state == StartingSoon) _needs->mUI.ShowWindowByFade<CandyShopComingSoonPopup>();
}

void CandyShopUIMediator::OpenLeaderBoard() const {
    // Opening the ranking counts as having seen it; the button's marker goes out unless there are
    // new badges.
    _needs->candyShopRivals.Mark(false);
    auto& ranking = _needs->mUI.GetWindow<LeaderBoardPopup>();
    // The ranking window is not the candy event's own, so it is given this event's board and timer
    // each time before it opens.
    ranking.Initialize({_needs->candyShopRivals.Board(),
                        _needs->mCandyShopEvent.Timer(),
                        {"CandyShopLeaderBoard"},
                        -1,
                        "SweetBayRankingRule"});
    ranking.OpenByFade();
}
