#pragma once
#include <functional>

#include "ui/base/Window.h"
#include "ui/queue/IQueuedEvent.h"

// Shows a window, and lasts as long as that is open: not at all where it doesn't open, such as in a scene that the
// player has left. Nothing else would ever have its turn again.
template <class TEventHolder, class TEventData>
class WindowedEvent : public QueuedEvent<TEventHolder, TEventData> {
public:
    using QueuedEvent<TEventHolder, TEventData>::QueuedEvent;

protected:
    void ShowUntilClosed(Window& window, const std::function<void()>& open) {
        this->_lifetimeDisposables.Add(window.Closed1.SubscribeOnce([this] { this->InvokeEnded(); }));
        open();
        if (!window.IsOpened.Get()) this->InvokeEnded();
    }
};
