#pragma once
#include "engine/reactive/Signal.h"
#include "engine/reactive/Subscription.h"
#include "ui/base/QueuedEventType.h"

// Whoever puts events into the queue, to find them there again.
class IQueuedEventsHolder {
protected:
    ~IQueuedEventsHolder() = default;
};

// Something that takes over the screen. Its owner ends it exactly once.
class IQueuedEvent {
public:
    virtual ~IQueuedEvent() = default;
    Signal<> Ended;

    virtual QueuedEventType EventType() const = 0;
    virtual const IQueuedEventsHolder* Holder() const = 0;
    virtual void Play() = 0;
    virtual void AbandonEvent() = 0;   // the scene ends: let go of everything
    virtual bool IsGlobal() const = 0; // while it plays, buttons that can be locked are
};

template <class TEventHolder, class TEventData>
class QueuedEvent : public IQueuedEvent {
public:
    QueuedEvent(TEventHolder* holder, TEventData data, QueuedEventType type)
        : _eventHolder(holder), _eventData(std::move(data)), _eventType(type) {}

    QueuedEventType EventType() const override { return _eventType; }
    const IQueuedEventsHolder* Holder() const override { return _eventHolder; }
    void AbandonEvent() override {
        _lifetimeDisposables.Clear();
        _eventHolder = nullptr;
        _eventData = {};
    }
    void InvokeEnded() {
        AbandonEvent();
        Ended.Raise();
    }

protected:
    TEventHolder* _eventHolder;
    TEventData _eventData;
    Subscriptions _lifetimeDisposables;

private:
    const QueuedEventType _eventType;
};
