/*
 * Keeps the words and the button of an announcement in step with its event while the window is
 * open, through a countdown and a subscription to the event's state. Init hands over the timer
 * beforehand; without one, opening only connects the button.
 */
#include "events/announcing/ActiveAnnouncePopup.h"

#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "events/periods/IEventTimer.h"
#include "events/screen/TimeLeft.h"

bool ActiveAnnouncePopup::IsActive() const { return _timer->CurrentEventState().Get() == ChallengeEventState::Active; }

void ActiveAnnouncePopup::SetUnlockMode(bool playToUnlockMode) const {
    _activeRoot->SetActive(!playToUnlockMode);
    _playToUnlockRoot->SetActive(playToUnlockMode);
}

void ActiveAnnouncePopup::OnOpened() {
    Window::OnOpened();
    _openedDisposable.Add(_enterButton->Clicked.Subscribe([this] { EnterClicked.Raise(); }));
    if (!_timer) return;
    _openedDisposable.Add(FollowTimeLeft(*_timerLabel, *_timer, _needs->texts, "Ends in: {0}", 3));
    _openedDisposable.Add(_timer->CurrentEventState().Subscribe([this](ChallengeEventState) { Tell(); }));
}

// It may end while this is read: then the button leads nowhere any more.
void ActiveAnnouncePopup::Tell() const {
    Label& words = *_activeRoot->Find<Label>();
    IsActive() ? ShowWords(words) : words.SetTerm("EventTimeIsUp");
    _enterButton->Owner().FindBelow<Label>()->SetTerm(IsActive() ? "EventGo" : "EventFine");
}

// Back to the playable half, so that the unlock mode of one showing doesn't carry over to the
// next.
void ActiveAnnouncePopup::OnClosed() {
    Window::OnClosed();
    SetUnlockMode(false);
}

// Hides the window without closing it: it stays open until the entered window closes, and
// meanwhile neither clicks nor state changes may reach it.
void ActiveAnnouncePopup::CloseVisually() {
    _openedDisposable.Clear();
    FadeOut();
}
