/*
 * Lets a developer force the challenge event's timer into one of three states, and does nothing
 * while the event isn't awake.
 */
#include "developer/DebugAction.h"
#include "events/challenge/MChallengeEvent.h"

// With the state as a template argument, each instance takes just the container and can stand in
// the page's list as it is.
template <ChallengeEventState State>
static void ForceChallenge(Container& park) {
    auto& event = park.Get<MChallengeEvent>();
    if (event.IsAwake.Get()) event.Timer().ForceStateForDebug(State);
}

static const DebugPage challengeEventPage("ChallengeEvent",
                                          {{"ToActive", ForceChallenge<ChallengeEventState::Active>},
                                           {"ToInactive", ForceChallenge<ChallengeEventState::Inactive>},
                                           {"ToStartingSoon", ForceChallenge<ChallengeEventState::StartingSoon>}});
