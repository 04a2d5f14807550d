#pragma once
#include "analytics/events/EventOf.h"

// What the player opens, looks at and taps. The number of a challenge is -1 where there is none, times are in seconds.
class WindowEvents : EventGroup {
public:
    explicit WindowEvents(EventQueue& queue);

    const EventOf<EventText, int> OnWindowOpened{_queue, "window_opened", "id", "challenge_number"};
    const EventOf<EventText, float, int> OnWindowClosed{_queue, "window_closed", "id", "time_from_opening",
                                                        "challenge_number"};
    const EventOf<int, float> // rewards that were left behind
        OnActivityClosed{_queue, "activity_closed", "rewards_amount", "time_from_opening"};

    const EventOf<EventText, int, bool> OnSkinSelected{_queue, "option_viewed", "building_id", "option_id",
                                                       "first_time"};
    void OnSkinApplied(EventText station, int skin, bool isFree, bool firstTime) {
        _skinApplied(station, skin, !isFree, firstTime);
    }
    const EventOf<int> OnBallTapped{_queue, "ball_tapped", "total_taps"};
    const EventOf<EventText, EventText, EventText> OnCloudInteraction{_queue, "cloud_save_event", "interaction_type",
                                                                      "source", "login_type"};

private:
    const EventOf<EventText, int, bool, bool> _skinApplied{_queue,      "option_built", "building_id",
                                                           "option_id", "vip",          "first_time"};
};
