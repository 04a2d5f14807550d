#include "monetisation/offers/UnaskedOffers.h"

#include "engine/content/Services.h"
#include "engine/scene/Scene.h"
#include "monetisation/offers/OfferPause.h"
#include "ui/queue/QueuedEventsController.h"

static const ServiceKind<UnaskedOffers> unaskedOffersKind;

bool UnaskedOffers::IsWaiting(QueuedEventType type) const { return _waiting.contains(type.name); }

void UnaskedOffers::Add(QueuedEventType type, OfferEvent::Opener open) {
    if (!_waiting.emplace(type.name, std::move(open)).second) return;
    if (_needs->offerPause.IsOver()) return AddNow(type);
    _needs->scene.tasks.Start("offer later", _needs->scene.life.Token(), AddLater(type));
}

Task<> UnaskedOffers::AddLater(QueuedEventType type) {
    co_await Until{[this] { return _needs->offerPause.IsOver(); }};
    AddNow(type);
}

void UnaskedOffers::AddNow(QueuedEventType type) {
    const auto open = [this, type](const std::function<void()>& onFinished) {
        auto waiting = _waiting.extract(type.name);
        if (_needs->offerPause.IsOver()) return waiting.mapped()(onFinished);
        Add(type, std::move(waiting.mapped())); // another offer was faster
        onFinished();
    };
    _needs->queuedEventsController.AddEvent(std::make_shared<OfferEvent>(*this, type, _needs->baseUI, open));
}
