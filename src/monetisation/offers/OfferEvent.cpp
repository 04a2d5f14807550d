#include "monetisation/offers/OfferEvent.h"

#include "engine/scene/Scene.h"
#include "ui/base/MUI.h"
#include "ui/base/OpenWindows.h"
#include "ui/queue/QueuedEventsController.h"

void OfferEvent::Play() {
    const Opener open = _eventData; // ending the event empties it
    open([this] { InvokeEnded(); });
}

static bool IsScreenFree(Scene& park) {
    const auto& queue = park.container.Get<QueuedEventsController>();
    return !queue.HasCurrentEvent() && !queue.IsHeld() && !IsWindowOpen(park.container.Get<MUI>());
}

Task<> UntilScreenIsFree(Scene& park) {
    if (!IsScreenFree(park)) co_await Until{[&park] { return IsScreenFree(park); }};
}

Task<> OfferOnceFree(Scene& park, std::shared_ptr<OfferEvent> offer, double after) {
    co_await UntilScreenIsFree(park);
    if (after > 0) co_await Seconds{after};
    co_await UntilScreenIsFree(park);
    park.container.Get<QueuedEventsController>().AddEvent(std::move(offer));
}
