#include "analytics/events/PurchaseEvents.h"

#include <spdlog/spdlog.h>

#include "analytics/attribution/AttributionWrapper.h"
#include "analytics/attribution/InstallReports.h"
#include "platform/store/IProductCatalogue.h"
#include "saves/InvariantNumbers.h"

PurchaseEvents::PurchaseEvents(EventQueue& queue) : EventGroup(queue) {}

static std::string_view OfferName(std::string_view productId) { return productId.substr(productId.rfind('.') + 1); }

static const Product* Find(const EventQueue& queue, EventText productId) {
    return queue.surroundings ? queue.surroundings->products.Find(productId.text) : nullptr;
}

void PurchaseEvents::OnIAPPayment(EventText type, EventText productId, EventText transactionId, EventText amount,
                                  EventText currency, EventText badge, EventText source) {
    spdlog::info("On iap payment {} {}", type.text, productId.text);
    const Product* product = Find(_queue, productId);
    _payment(type, productId, product ? EventText(product->price) : amount, amount, currency, OfferName(productId.text),
             badge, source);
    if (!_queue.surroundings) return;
    _queue.surroundings->installReports.SendAttributionEvent("af_purchase");
    _queue.surroundings->attributionWrapper.TrackPurchase(ParseInvariant(amount.text).value_or(0), currency,
                                                          transactionId);
}

void PurchaseEvents::OnIAPInteraction(EventText source, EventText interactionType, EventText productId) {
    static constexpr const char* Unknown = "Undefined";
    const Product* product = Find(_queue, productId);
    _interaction(source, interactionType, productId, OfferName(productId.text),
                 product ? EventText(product->price) : Unknown, product ? EventText(product->type) : Unknown);
}
