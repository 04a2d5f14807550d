/*
 * Puts the booster window into the event queue instead of opening it at once. OpenBoosterWindow
 * adds an event that carries the booster; when the queue plays it, the event fetches the popup,
 * hands it the booster and fades it in.
 */
#include "economy/boosters/window/BoosterUIMediator.h"

#include "economy/boosters/window/BoosterUIPopup.h"
#include "engine/content/Services.h"
#include "ui/base/MUI.h"
#include "ui/queue/QueuedEventsController.h"
#include "ui/queue/WindowedEvent.h"

static const ServiceKind<BoosterUIMediator> boosterUIMediatorKind;

struct BoosterPopupEventData {
    // Not owned: the booster has to live until the event is played.
    BoosterBase* Booster = nullptr;
};

class BoosterUIMediator::BoosterPopupEvent : public WindowedEvent<const BoosterUIMediator, BoosterPopupEventData> {
public:
    BoosterPopupEvent(const BoosterUIMediator& mediator, BoosterBase& booster)
        : WindowedEvent(&mediator, {&booster}, {"BoosterUIPopup", 5}) {}
    bool IsGlobal() const override { return true; }
    void Play() override {
        auto& popup = _eventHolder->_needs->mUI.GetWindow<BoosterUIPopup>();
        // Before opening, as the popup's view has no booster until then.
        popup.Initialize(*_eventData.Booster);
        ShowUntilClosed(popup, [&popup] { popup.OpenByFade(); });
    }
};

void BoosterUIMediator::OpenBoosterWindow(BoosterBase& booster) const {
    if (!_needs->queuedEventsController.HoldsEvent(*this))
        _needs->queuedEventsController.AddEvent(std::make_shared<BoosterPopupEvent>(*this, booster));
}
