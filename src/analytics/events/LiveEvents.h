#pragma once
#include "analytics/events/EventOf.h"

// What runs for some days beside the park.
class LiveEvents : EventGroup {
public:
    explicit LiveEvents(EventQueue& queue);

    const EventOf<int> OnInactiveChallengeWindowTap{_queue, "challenge_window_tap", "challenge_number"};
    const EventOf<int, EventText, int> OnChallengeInteraction{_queue, "challenge_interaction", "step_number",
                                                              "step_name", "challenge_number"};
    const EventOf<int, EventText> OnHybridEventInteraction{_queue, "ice_cream_event_progress", "step_number",
                                                           "action_type"};
    const EventOf<EventText, int, int> OnPiggyBankProgress{_queue, "piggy_bank_progress", "piggy_bank_state",
                                                           "stage_number", "collected_amount"};
};
