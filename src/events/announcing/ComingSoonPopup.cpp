/*
 * Changes the words of a waiting window once its event begins, and counts down to that moment. The
 * timer is used unchecked, so Initialize has to come first.
 */
#include "events/announcing/ComingSoonPopup.h"

#include "engine/widgets/Label.h"
#include "events/periods/IEventTimer.h"
#include "events/screen/TimeLeft.h"

void ComingSoonPopup::OnOpened() {
    Window::OnOpened();
    // Taken once, because Tell overwrites the label's term: at a second opening it may already
    // hold other words.
    if (_soon.empty()) _soon = _words->_term;
    _openedDisposable.Add(_timer->CurrentEventState().Subscribe(
        [this](ChallengeEventState state) { Tell(state == ChallengeEventState::Active); }));
    _openedDisposable.Add(FollowTimeLeft(*_timerLabel, *_timer, ChallengeEventState::StartingSoon));
}

void ComingSoonPopup::Tell(bool hasBegun) const {
    const bool isInAMoment = !_inAMoment.empty() && BeginsInAMoment(*_timer);
    _words->SetTerm(hasBegun ? _begun : isInAMoment ? _inAMoment : _soon);
    if (_answer) _answer->SetTerm(hasBegun ? "EventGo" : "EventFine");
}
