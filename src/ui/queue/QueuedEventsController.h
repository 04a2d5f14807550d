#pragma once
#include <memory>
#include <vector>

#include "ui/queue/IQueuedEvent.h"
#include "ui/queue/QueuedUIMediator.h"

class BaseUI;
class ParkSession;

// The popup queue: lets one thing at a time take over the screen, next always the waiting one of highest priority, and
// of equal ones the youngest.
class QueuedEventsController {
public:
    static constexpr bool IsPerScene = true;

    QueuedEventsController(BaseUI& ui, const ParkSession& park);
    ~QueuedEventsController() { OnDestroy(); }

    Signal<> GlobalEventStarted, GlobalEventEnded;
    QueuedUIMediator Mediator;

    void AddEvent(std::shared_ptr<IQueuedEvent> event);

    // These look at what waits, never at what plays.
    bool HoldsEvent(const IQueuedEventsHolder& holder) const;
    bool HoldsEvent(QueuedEventType type) const;
    bool HoldsEvent(const IQueuedEvent* event) const;
    void RemoveEvents(QueuedEventType type);
    void RemoveEvent(const IQueuedEvent& event);

    bool HasCurrentEvent() const { return _currentEvent != nullptr; }
    QueuedEventType CurrentEventType() const { return _currentEvent->EventType(); }
    bool IsCurrentEventGlobal() const { return _isGlobalEvent; }
    void SetEventAsGlobal(); // from now on

    // While what was bought or won has the screen, and once the player leaves for another scene, nothing new is played;
    // what plays goes on, but opens nothing.
    void Hold() { _isHeld = true; }
    void GoOn();
    bool IsHeld() const { return _isHeld || _isLeft; }

    void AbandonAllEvents();
    void OnDestroy(); // harmless twice

private:
    void PlayNextEvent();
    void EventEnded();

    std::vector<std::shared_ptr<IQueuedEvent>> _events; // waiting, the next first
    std::shared_ptr<IQueuedEvent> _currentEvent;
    bool _isGlobalEvent = false, _isHeld = false, _isLeft = false;
    Subscription _currentEnds;
    Subscriptions _lifetime;
};
