/*
 * Opens the waiting boxes, through the queue or at once, and shows or closes the info popup.
 * OpenBoxes queues an event and announces it through EventCreated; a listener can pass that event
 * to ForceOpenBoxes, which takes it out of the queue and opens the boxes right away.
 */
#include "rewards/boxes/window/LootBoxUIMediator.h"

#include <variant>

#include "engine/content/Services.h"
#include "rewards/boxes/LootBoxConfig.h"
#include "rewards/boxes/opening/LootBoxOpener.h"
#include "rewards/boxes/window/LootBoxInfoPopup.h"
#include "ui/base/BaseUI.h"
#include "ui/queue/QueuedEventsController.h"

static const ServiceKind<LootBoxUIMediator> lootBoxUIMediatorKind;

class LootBoxUIMediator::OpenLootBoxFromGameScreenEvent : public QueuedEvent<LootBoxUIMediator, std::monostate> {
public:
    explicit OpenLootBoxFromGameScreenEvent(LootBoxUIMediator& mediator)
        : QueuedEvent(&mediator, {}, {"LootBoxOpeningFromGameScreen", 105}) {}
    bool IsGlobal() const override { return true; }
    void Play() override {
        LootBoxOpener& opener = _eventHolder->_needs->lootBoxOpener;
        // Subscribed before the opening starts, so an end raised within that call is heard too.
        _lifetimeDisposables.Add(opener.OpeningEnded.SubscribeOnce([this] { InvokeEnded(); }));
        opener.OpenAllInventory();
    }
};

void LootBoxUIMediator::OpenBoxes() {
    QueuedEventsController& queue = _needs->queuedEventsController;
    if (queue.HoldsEvent(*this)) return;
    const auto event = std::make_shared<OpenLootBoxFromGameScreenEvent>(*this);
    queue.AddEvent(event);
    EventCreated.Raise(event.get());
}

void LootBoxUIMediator::ForceOpenBoxes(const IQueuedEvent* queuedEvent) const {
    // Removed first, or the queue could still play it and open a second time. The pointer must not
    // be null.
    _needs->queuedEventsController.RemoveEvent(*queuedEvent);
    _needs->lootBoxOpener.OpenAllInventory();
}

void LootBoxUIMediator::ShowLootInfoBox(LootBoxType type) const { ShowLootInfoBox(_needs->lootBoxConfig.Box(type)); }

void LootBoxUIMediator::ShowLootInfoBox(const LootBoxData& box) const {
    auto& popup = _needs->baseUI.GetWindow<LootBoxInfoPopup>();
    // An open popup keeps its content, as Initialize would swap it before the player's eyes.
    if (popup.IsOpened.Get() || !popup.Initialize(box)) return;
    popup.OpenByFade();
}

void LootBoxUIMediator::ForceCloseInfoPopup() const {
    auto& popup = _needs->baseUI.GetWindow<LootBoxInfoPopup>();
    if (popup.IsOpened.Get()) popup.CloseByFade();
}
