#pragma once
#include "analytics/events/EventOf.h"

// Cards, fights with bosses, and the running track.
class MetaEvents : EventGroup {
public:
    explicit MetaEvents(EventQueue& queue);

    const EventOf<int> OnBrokenMetaPlayerFixed{_queue, "broken_meta_player_fixed", "player_level_index"};
    const EventOf<int> OnBrokenMetaPlayerFixed29Plus{_queue, "broken_meta_player_fixed_29_plus", "player_level_index"};
    const EventOf<int, int, bool> // whether it was won
        OnBossFightClicked{_queue, "boss_game", "boss_number", "attempt_number", "result"};
    const EventOf<EventText, EventText, EventText, int, int, int> OnMetaCardInteraction{
        _queue,   "cards_interaction", "interaction_type", "card_name",
        "rarity", "card_level",        "card_star_level",  "power"};
    const EventOf<int, int> OnDashStageStarted{_queue, "dash_level_started", "level_number", "stage_nm"};
    const EventOf<int, int> OnDashStageFinished{_queue, "dash_level_finished", "level_number", "stage_nm"};
};
