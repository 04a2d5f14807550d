#pragma once
#include "engine/reactive/Signal.h"
#include "engine/scene/Given.h"
#include "rewards/boxes/LootBoxType.h"
#include "ui/queue/IQueuedEvent.h"

class BaseUI;
class LootBoxConfig;
class LootBoxData;
class LootBoxOpener;
class QueuedEventsController;

// Between the player and the boxes: opens those that wait, and tells what can be in one.
class LootBoxUIMediator : public IQueuedEventsHolder {
public:
    static constexpr bool IsPerScene = true;

    Signal<const IQueuedEvent*> EventCreated; // the player wants to open boxes, and it waits for the screen

    void OpenBoxes();                                           // all that wait, as soon as the screen is free
    void ForceOpenBoxes(const IQueuedEvent* queuedEvent) const; // now, within whatever has the screen

    void ShowLootInfoBox(LootBoxType type) const;
    void ShowLootInfoBox(const LootBoxData& box) const;
    void ForceCloseInfoPopup() const;

private:
    class OpenLootBoxFromGameScreenEvent;

    friend Container;
    struct Needs {
        BaseUI& baseUI;
        LootBoxOpener& lootBoxOpener;
        const LootBoxConfig& lootBoxConfig;
        QueuedEventsController& queuedEventsController;
    };
    Given<Needs> _needs;
};
