#include "monetisation/offers/UnaskedOffers.h"

#include "core/systems/ParkSession.h"
#include "engine/content/Services.h"
#include "engine/frame/Clock.h"
#include "engine/scene/Scene.h"
#include "monetisation/offers/OfferPause.h"
#include "park/screen/QuietMoment.h"
#include "ui/base/MUI.h"
#include "ui/queue/QueuedEventsController.h"
#include "view/input/Fingers.h"

static const ServiceKind<UnaskedOffers> unaskedOffersKind;

static constexpr double Still = 5; // seconds without a finger, the last ones

bool UnaskedOffers::IsWelcome(QueuedEventType type) const {
    return !_isOneComing && !_needs->offerPause.HasAskedLately() && !_needs->queuedEventsController.HoldsEvent(type);
}

void UnaskedOffers::Add(QueuedEventType type, OfferEvent::Opener open, const Window* window) {
    _isOneComing = true;
    _needs->scene.tasks.Start("ask at a good moment", _needs->parkSession.Token(),
                              AddAtGoodMoment(type, std::move(open), window));
}

Task<> UnaskedOffers::GoodMoment() {
    do {
        co_await QuietMoment(&_needs->mUI, &_needs->queuedEventsController, Quiet - Still);
        co_await HandsOff();
    } while (!_needs->offerPause.IsOver() || !IsQuiet(_needs->mUI, _needs->queuedEventsController));
}

// Who taps about in the park would hit the price.
Task<> UnaskedOffers::HandsOff() {
    for (double still = 0; still < Still;) {
        co_await Frames{1};
        still = _needs->fingers.All().empty() ? still + _needs->clock.DeltaTime() : 0;
    }
}

Task<> UnaskedOffers::AddAtGoodMoment(QueuedEventType type, OfferEvent::Opener open, const Window* window) {
    bool wasSeen = false;
    Subscriptions waiting;
    if (window) waiting.Add(window->BaseOpened.Subscribe([&wasSeen](Window*) { wasSeen = true; }));
    co_await GoodMoment();
    _isOneComing = false;
    if (wasSeen) co_return;
    const auto openUnlessAnotherWasFaster = [this, type, open, window](const std::function<void()>& onFinished) {
        if (!_needs->offerPause.IsOver()) {
            onFinished();
            return Add(type, open, window);
        }
        const auto isShown = std::make_shared<bool>(false); // what ends at once had nothing to show any more
        open([this, onFinished, isShown] {
            if (*isShown) _needs->offerPause.Begin();
            onFinished();
        });
        *isShown = true;
    };
    _needs->queuedEventsController.AddEvent(
        std::make_shared<OfferEvent>(*this, type, _needs->mUI, openUnlessAnotherWasFaster));
}
