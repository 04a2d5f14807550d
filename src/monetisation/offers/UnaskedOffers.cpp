#include "monetisation/offers/UnaskedOffers.h"

#include "core/systems/ParkSession.h"
#include "engine/content/Services.h"
#include "engine/scene/Scene.h"
#include "monetisation/offers/OfferPause.h"
#include "park/screen/QuietMoment.h"
#include "ui/base/MUI.h"
#include "ui/queue/QueuedEventsController.h"

static const ServiceKind<UnaskedOffers> unaskedOffersKind;

bool UnaskedOffers::IsWelcome(QueuedEventType type) const {
    return !_isOneComing && !_needs->offerPause.HasAskedLately() && !_needs->queuedEventsController.HoldsEvent(type);
}

void UnaskedOffers::Add(QueuedEventType type, OfferEvent::Opener open) {
    _isOneComing = true;
    _needs->scene.tasks.Start("ask at a good moment", _needs->parkSession.Token(),
                              AddAtGoodMoment(type, std::move(open)));
}

Task<> UnaskedOffers::GoodMoment() {
    do co_await QuietMoment(&_needs->mUI, &_needs->queuedEventsController, Quiet);
    while (!_needs->offerPause.IsOver());
}

Task<> UnaskedOffers::AddAtGoodMoment(QueuedEventType type, OfferEvent::Opener open) {
    co_await GoodMoment();
    _isOneComing = false;
    const auto openUnlessAnotherWasFaster = [this, type, open](const std::function<void()>& onFinished) {
        if (_needs->offerPause.IsOver())
            return open([this, onFinished] {
                _needs->offerPause.Begin();
                onFinished();
            });
        onFinished();
        Add(type, open);
    };
    _needs->queuedEventsController.AddEvent(
        std::make_shared<OfferEvent>(*this, type, _needs->mUI, openUnlessAnotherWasFaster));
}
