#include "events/announcing/ActiveAnnouncePopup.h"

#include "core/texts/TimeTexts.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "events/periods/IEventTimer.h"

bool ActiveAnnouncePopup::IsActive() const { return _timer->CurrentEventState().Get() == ChallengeEventState::Active; }

void ActiveAnnouncePopup::SetUnlockMode(bool playToUnlockMode) const {
    _activeRoot->SetActive(!playToUnlockMode);
    _playToUnlockRoot->SetActive(playToUnlockMode);
}

void ActiveAnnouncePopup::OnOpened() {
    Window::OnOpened();
    _openedDisposable.Add(_enterButton->Clicked.Subscribe([this] { EnterClicked.Raise(); }));
    if (!_timer) return;
    _openedDisposable.Add(_timer->RemainingTime().Subscribe([this](double seconds) {
        _timerLabel->SetText(FormatTimeEV4Max3(IsActive() ? static_cast<float>(seconds) : 0));
    }));
    _openedDisposable.Add(_timer->CurrentEventState().Subscribe([this](ChallengeEventState) { Tell(); }));
}

// It may end while this is read: then the button leads nowhere any more.
void ActiveAnnouncePopup::Tell() const {
    Label& words = *_activeRoot->Find<Label>();
    IsActive() ? ShowWords(words) : words.SetTerm("EventTimeIsUp");
    _enterButton->Owner().FindBelow<Label>()->SetTerm(IsActive() ? "EventGo" : "EventFine");
}

void ActiveAnnouncePopup::OnClosed() {
    Window::OnClosed();
    SetUnlockMode(false);
}

void ActiveAnnouncePopup::CloseVisually() {
    _openedDisposable.Clear();
    FadeOut();
}
