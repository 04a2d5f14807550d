#pragma once
#include "analytics/events/EventOf.h"

// Outfits, and the assistant who brings people that wear them.
class OutfitEvents : EventGroup {
public:
    explicit OutfitEvents(EventQueue& queue);

    // What was done (put_on, remove, update, use_to_upgrade) with the item, by the id of its part of a set.
    void OnClothInteraction(EventText interactionType, EventText setPartId, EventText rarity, int level) {
        _clothInteraction(interactionType, setPartId, rarity, std::to_string(level));
    }
    const EventOf<EventText, EventText> // worn, collected
        OnSetInteraction{_queue, "set_interaction", "action_type", "set_name"};
    void OnAssistantSelect(int index, bool bestForAd) { _assistantChoice(index + 1, bestForAd); }

private:
    const EventOf<EventText, EventText, EventText, EventText> _clothInteraction{
        _queue, "clothes_interaction", "interaction_type", "item_name", "rarity", "item_level"};
    const EventOf<int, bool> _assistantChoice{_queue, "assistant_choice", "assistant_number", "best_for_ad"};
};
