#include "events/announcing/ComingSoonPopup.h"

#include "events/screen/TimeLeft.h"

void ComingSoonPopup::OnOpened() {
    Window::OnOpened();
    _openedDisposable.Add(FollowTimeLeft(*_timerLabel, *_timer, ChallengeEventState::StartingSoon));
}
