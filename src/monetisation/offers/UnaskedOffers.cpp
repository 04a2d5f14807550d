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
    return !_isOneComing && _needs->offerPause.IsOver() && !_needs->queuedEventsController.HoldsEvent(type);
}

void UnaskedOffers::Add(QueuedEventType type, OfferEvent::Opener open) {
    const auto openUnlessAnotherWasFaster = [this, open = std::move(open)](const std::function<void()>& onFinished) {
        _needs->offerPause.IsOver() ? open(onFinished) : onFinished();
    };
    auto offer = std::make_shared<OfferEvent>(*this, type, _needs->mUI, openUnlessAnotherWasFaster);
    _isOneComing = true;
    _needs->scene.tasks.Start("offer once quiet", _needs->parkSession.Token(), AddOnceQuiet(std::move(offer)));
}

Task<> UnaskedOffers::AddOnceQuiet(std::shared_ptr<IQueuedEvent> offer) {
    static constexpr double Quiet = 6; // seconds
    co_await QuietMoment(&_needs->mUI, &_needs->queuedEventsController, Quiet);
    _isOneComing = false;
    _needs->queuedEventsController.AddEvent(std::move(offer));
}
