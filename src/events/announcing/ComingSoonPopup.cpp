#include "events/announcing/ComingSoonPopup.h"

#include "engine/widgets/Label.h"
#include "events/screen/TimeLeft.h"

void ComingSoonPopup::OnOpened() {
    Window::OnOpened();
    if (_words) {
        if (_soon.empty()) _soon = _words->_term;
        _words->SetTerm(BeginsInAMoment(*_timer) ? _inAMoment : _soon);
    }
    _openedDisposable.Add(FollowTimeLeft(*_timerLabel, *_timer, ChallengeEventState::StartingSoon));
}
