#pragma once
#include <functional>

#include "ui/queue/QueuedEventsController.h"

// Locks something while a global event plays.
class LockableEntityMediator {
public:
    LockableEntityMediator(const QueuedEventsController& queue, std::function<void()> lockAction,
                           std::function<void()> unlockAction) {
        _lifetime.Add(queue.GlobalEventEnded.Subscribe(std::move(unlockAction)));
        _lifetime.Add(queue.GlobalEventStarted.Subscribe(std::move(lockAction)));
    }

private:
    Subscriptions _lifetime;
};
