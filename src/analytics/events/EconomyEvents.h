#pragma once
#include "analytics/events/EventOf.h"

// What the player spends, and what comes in.
class EconomyEvents : EventGroup {
public:
    explicit EconomyEvents(EventQueue& queue);

    const EventOf<EventText, int> OnGlobalBuffBought{_queue, "global_buff_bought", "global_buff_type", "buff_level"};
    const EventOf<> OnBoosterRewardSeen{_queue, "income_x2_watched"}; // the income boost began, or goes on
    void OnGemsPayment(EventText cause, int price, EventText itemType, EventText itemId, double itemAmount) {
        _gemsPayment(cause, "gems", price, itemType, itemId, itemAmount);
    }

    const EventOf<EventText, EventText, EventText, int, EventText, int> // the number of a challenge, or -1
        OnReward{_queue, "reward", "source_type", "source_id", "type", "amount", "item_name", "challenge_number"};
    void OnIceCreamReward(EventText source, EventText sourceType, int amount);         // the type may be empty
    void OnLootBoxInteraction(EventText actionType, EventText type, EventText source); // get, open

private:
    const EventOf<EventText, EventText, int, EventText, EventText, double> _gemsPayment{
        _queue, "gems_payment", "cause", "currency", "price", "item_type", "item_id", "item_amount"};
    const EventOf<EventText, EventText, EventText> _chestInteraction{_queue, "chest_interaction", "action_type",
                                                                     "chest_type", "source"};
};
