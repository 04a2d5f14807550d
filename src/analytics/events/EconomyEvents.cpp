/*
 * Adapts the arguments of two kinds of event before passing them to an EventOf.
 */
#include "analytics/events/EconomyEvents.h"

#include "analytics/events/CandyShopEvents.h"

EconomyEvents::EconomyEvents(EventQueue& queue) : EventGroup(queue) {}

void EconomyEvents::OnIceCreamReward(EventText source, EventText sourceType, int amount) {
    // An empty type is replaced by the source, and -1 stands for no challenge.
    OnReward(source, sourceType.text.empty() ? source : sourceType, "ice_cream", amount, "ice_cream", -1);
}

void EconomyEvents::OnLootBoxInteraction(EventText actionType, EventText type, EventText source) {
    if (type.text != "candy_shop_event") return _chestInteraction(actionType, type, source);
    // With a count of 3, the source "shop" becomes "CandyShopEvent_3_shop".
    _chestInteraction(actionType, type, CandyShopEventId(_queue) + '_' + std::string(source));
}
