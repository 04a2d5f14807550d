#pragma once
#include "analytics/events/EventOf.h"

// Purchases in the store, and the offers that lead there.
class PurchaseEvents : EventGroup {
public:
    explicit PurchaseEvents(EventQueue& queue);

    // The amount as the store tells it, "4.99"; the badge is what the offer was marked with.
    void OnIAPPayment(EventText type, EventText productId, EventText transactionId, EventText amount,
                      EventText currency, EventText badge, EventText source);
    void OnIAPInteraction(EventText source, EventText interactionType, EventText productId); // Popup, Click, Buy ...

private:
    const EventOf<EventText, EventText, EventText, EventText, EventText, EventText, EventText, EventText> _payment{
        _queue,         "iap_payment", "type",       "productId", "base_cost",
        "gross_amount", "currency",    "offer_name", "label",     "source"};
    const EventOf<EventText, EventText, EventText, EventText, EventText, EventText> _interaction{
        _queue, "offer_interaction", "source", "interaction_type", "productId", "offer_name", "base_cost", "type"};
};
