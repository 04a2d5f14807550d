/*
 * Shows one of two pages, chosen on opening from the timer's state, which _shownState keeps for
 * the analytics until the next opening. On the active page, subscriptions to the progress redraw
 * the chest and the leaderboard marker, and clicks go out as signals for others to act on. One
 * lock holds back these clicks, the scrolling, the quest list and the close button together.
 */
#include "events/challenge/window/ChallengeEventPopup.h"

#include <spdlog/fmt/fmt.h>

#include "analytics/events/LiveEvents.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Rect.h"
#include "engine/widgets/ScrollView.h"
#include "events/challenge/MChallengeEvent.h"
#include "events/challenge/window/ChallengeContentController.h"
#include "events/screen/TimeLeft.h"
#include "progression/quests/window/LevelQuestPanelButton.h"
#include "rewards/boxes/LootBoxConfig.h"
#include "ui/base/UIPopupAnimator.h"
#include "ui/elements/IdleWidgets.h"
#include "ui/elements/SparkleBurst.h"

static const ContentKind<ChallengeEventPopup> challengeEventPopupKind;

void ChallengeEventPopup::FocusOnStart() const {
    // Motion left over from a drag would carry the list away from the position set next, so it is
    // stopped first.
    _scroll->Stop();
    _scroll->SetNormalizedPosition(1);
}
void ChallengeEventPopup::SwitchLockedTo(bool isLocked) {
    // The quest list checks its own copy of the flag before it claims, so both are set together.
    _isLocked = _contentController->isLocked = isLocked;
    _scroll->SetEnabled(!isLocked);
}
void ChallengeEventPopup::CloseByButton() {
    if (!_isLocked) Window::CloseByButton();
}
void ChallengeEventPopup::PlayConfetti() const { _confetti->Play(); }

void ChallengeEventPopup::OnOpened() {
    MChallengeEvent& event = _needs->mChallengeEvent;
    // Stored before the base class runs, so that whatever it calls already finds the new state.
    _shownState = event.Timer().CurrentEventState().Get();
    Window::OnOpened();
    const bool isActive = _shownState == ChallengeEventState::Active;
    _activePage->SetActive(isActive);
    _soonPage->SetActive(!isActive);
    for (const Ref<Image>& icon : _chestIcons)
        icon->SetModel(_needs->lootBoxConfig.Box(event.Chest()._type)._icon.name);
    _openedDisposable.Add(FollowTimeLeft(*_timeLabel, event.Timer(), _shownState));
    _soonTitle->SetTerm(BeginsInAMoment(event.Timer()) ? "ChallengeInAMoment" : "ChallengeSoon");
    // The page for what is to come needs none of the subscriptions below; its opening is reported
    // as a tap instead.
    if (!isActive) return _needs->liveEvents.OnInactiveChallengeWindowTap(event.GetChallengeNumber());

    FocusOnStart();
    const ChallengeEventProgress& progress = event.Progress();
    _openedDisposable.Add(progress.AmountOfGotReward().Subscribe([this](int) { ShowChest(); }));
    _openedDisposable.Add(progress.IsChallengeRewardAvailable().Subscribe([this](bool) { ShowChest(); }));
    _openedDisposable.Add(
        progress.ShowLeaderBoardMarker().Subscribe([this](bool isShown) { _leaderBoardMarker->SetActive(isShown); }));
    // The lock is read at the moment of the click, so switching it needs no new subscriptions.
    _openedDisposable.Add(_chestButton->Clicked.Subscribe([this] {
        if (!_isLocked) ChallengeRewardClicked.Raise();
    }));
    _openedDisposable.Add(_infoZone->Clicked.Subscribe([this] {
        if (!_isLocked) InfoButtonClicked.Raise();
    }));
    _openedDisposable.Add(_leaderBoardButton->Clicked.Subscribe([this] {
        if (!_isLocked) OpenLeaderBoardClicked.Raise();
    }));
}

void ChallengeEventPopup::ShowChest() const {
    const MChallengeEvent& event = _needs->mChallengeEvent;
    const auto& progress = _needs->mChallengeEvent.Progress();
    const int done = progress.AmountOfGotReward().Get(), all = static_cast<int>(event.CurrentQuests().size());
    // With no quests the divisor is 1 and the bar stays at 0. With 3 of 12 rewards got, the bar
    // stands at 0.25 and the text reads 3/12.
    const float part = static_cast<float>(done) / static_cast<float>(std::max(all, 1));
    const bool isAvailable = progress.IsChallengeRewardAvailable().Get();
    _chestBar->_fill = part;
    _chestAmounts->SetText(fmt::format("{}/{}", done, all));
    // Availability is tested first: at 12 of 12 the button is Completed while the box waits, and
    // Taken once it is no longer available.
    _chestButton->SwitchTo(isAvailable   ? LevelQuestPanelState::Completed
                           : done == all ? LevelQuestPanelState::Taken
                                         : LevelQuestPanelState::Uncompleted);
    static constexpr float FullSwing = 7; // degrees
    // The swing grows with the share done, 7 * 0.25 = 1.75 degrees at 3 of 12, and stops when the
    // challenge is completed.
    _chestPicture->_rotationAngle = progress.IsChallengeCompleted().Get() ? 0 : FullSwing * part;
    _rays->SetEnabled(isAvailable);
}

void ChallengeEventPopup::OnClosed() {
    Window::OnClosed();
    _activePage->SetActive(false);
    _soonPage->SetActive(false);
}

void ChallengeEventPopup::FadeIn() {
    Owner().Find<UIPopupAnimator>()->PlayOpenAnimation().Then([this] { FadeCompleted.Raise(); }).On(*this);
}

// Before it begins, only that somebody looked counts.
void ChallengeEventPopup::SendOpenedEvent() {
    if (_shownState == ChallengeEventState::Active) Window::SendOpenedEvent();
}
// Tests the state from the opening, not the current one, so a window reported as opened is also
// reported as closed if the challenge ends meanwhile.
void ChallengeEventPopup::SendClosedEvent() {
    if (_shownState == ChallengeEventState::Active) Window::SendClosedEvent();
}
