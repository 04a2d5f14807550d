#include "monetisation/offers/UnaskedOffers.h"

#include "core/systems/ParkSession.h"
#include "engine/content/Services.h"
#include "engine/frame/Clock.h"
#include "engine/scene/Scene.h"
#include "engine/widgets/WidgetTouches.h"
#include "monetisation/offers/OfferPause.h"
#include "park/quiet/QuietMoment.h"
#include "ui/base/MUI.h"
#include "ui/queue/QueuedEventsController.h"
#include "view/input/Fingers.h"
#include "view/input/UIClickableZone.h"

static const ServiceKind<UnaskedOffers> unaskedOffersKind;

static constexpr double Still = 5; // seconds without a finger, the last ones

bool UnaskedOffers::IsWelcome(QueuedEventType type) const {
    return !_isOneComing && !_needs->offerPause.HasAskedLately() && _needs->offerPause.IsItsDay(type.name) &&
           !_needs->queuedEventsController.HoldsEvent(type);
}

void UnaskedOffers::Add(QueuedEventType type, OfferEvent::Opener open, Manners manners) {
    _isOneComing = true;
    _needs->scene.tasks.Start("ask at a good moment", _needs->parkSession.Token(),
                              AddAtGoodMoment(type, std::move(open), manners));
}

Task<> UnaskedOffers::GoodMoment(double delay) {
    const auto isTouched = [this] { return !_needs->fingers.All().empty(); };
    do {
        co_await _needs->quietMoment.Lasting(Quiet, Still); // who taps about in the park would hit the price
        if (delay == 0 || !_needs->offerPause.IsOver()) continue;
        const auto lock = _needs->uIClickableZone.Lock(); // what would open there would be hidden at once
        for (double left = delay; left > 0 && !isTouched(); left -= _needs->clock.DeltaTime()) co_await Frames{1};
    } while (isTouched() || !_needs->offerPause.IsOver() || !_needs->quietMoment.IsNow());
    _needs->scene.tasks.Start("keep fingers off a price", _needs->parkSession.Token(), KeepFingersOff());
}

// That were on their way to the park as the window opened.
Task<> UnaskedOffers::KeepFingersOff() const {
    static constexpr double AtFirst = 1; // second
    const auto lock = _needs->widgetTouches.Lock();
    co_await UnscaledSeconds{AtFirst};
}

Task<> UnaskedOffers::AddAtGoodMoment(QueuedEventType type, OfferEvent::Opener open, Manners manners) {
    bool wasSeen = false;
    Subscriptions waiting;
    if (manners.window) waiting.Add(manners.window->BaseOpened.Subscribe([&wasSeen](Window*) { wasSeen = true; }));
    co_await GoodMoment(manners.delay);
    _isOneComing = false;
    if (wasSeen || (manners.isForMoney && !_needs->offerPause.IsItsDay(type.name))) co_return;
    const auto openUnlessAnotherWasFaster = [this, type, open, manners](const std::function<void()>& onFinished) {
        if (!_needs->offerPause.IsOver()) {
            onFinished();
            return Add(type, open, manners);
        }
        const auto hasEnded = std::make_shared<bool>(false), isShown = std::make_shared<bool>(false);
        open([this, onFinished, hasEnded, isShown] {
            *hasEnded = true;
            if (*isShown) _needs->offerPause.Begin();
            onFinished();
        });
        *isShown = !*hasEnded; // what ends at once had nothing to show any more
        if (*isShown && manners.isForMoney) _needs->offerPause.CountDay(type.name);
    };
    _needs->queuedEventsController.AddEvent(
        std::make_shared<OfferEvent>(*this, type, _needs->mUI, openUnlessAnotherWasFaster));
}
