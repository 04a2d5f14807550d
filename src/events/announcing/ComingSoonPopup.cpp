#include "events/announcing/ComingSoonPopup.h"

#include "engine/widgets/Label.h"
#include "events/periods/IEventTimer.h"
#include "events/screen/TimeLeft.h"

void ComingSoonPopup::OnOpened() {
    Window::OnOpened();
    if (_words) {
        if (_soon.empty()) _soon = _words->_term;
        _words->SetTerm(BeginsInAMoment(*_timer) ? _inAMoment : _soon);
    }
    if (_answer)
        _openedDisposable.Add(_timer->CurrentEventState().Subscribe([this](ChallengeEventState state) {
            _answer->SetTerm(state == ChallengeEventState::Active ? "EventGo" : "EventFine");
        }));
    _openedDisposable.Add(FollowTimeLeft(*_timerLabel, *_timer, ChallengeEventState::StartingSoon));
}
