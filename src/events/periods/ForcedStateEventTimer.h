#pragma once
#include "events/periods/IEventTimer.h"

// For the event's own park: it takes place as long as the player is there. The time left counts down to what the
// player's park knew of the period, and stays at 0.
class ForcedStateEventTimer : public IEventTimer {
public:
    using IEventTimer::IEventTimer;
    void OnAwake() override;
    void ForceStateForDebug(ChallengeEventState) override {}
};
