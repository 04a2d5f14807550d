#pragma once
#include <map>
#include <string>

#include "engine/content/Read.h"
#include "engine/reactive/Subscription.h"
#include "engine/scene/Ref.h"
#include "ui/queue/IQueuedEvent.h"

class BaseUI;
class QueuedEventsController;
class Window;

// Stands in the gates of the scene's windows: those that take over the screen wait in the queue for their turn.
class QueuedUIMediator : public IQueuedEventsHolder {
public:
    QueuedUIMediator(QueuedEventsController& controller, BaseUI& ui) : _queuedEventsController(controller), _mui(ui) {}

    void Enable();
    void Disable();
    void SubscribeTo(Window& window);
    static void UnsubscribeFrom(Window& window);

    // The next so many openings of the window don't wait: it belongs to the event that plays, and once that has ended
    // has to queue again.
    template <class T>
    void AddToExceptions(int amount) {
        _exceptions[KindName<T>()] += amount;
    }
    template <class T>
    bool IsException() const {
        return _exceptions.contains(KindName<T>());
    }
    void ForgetExceptions() { _exceptions.clear(); }

private:
    struct WindowData {
        void (Window::*OnPlay)() = nullptr;
        Ref<Window> window;
    };
    class WindowEvent;
    bool OpensNow(Window& window, void (Window::*open)());

    QueuedEventsController& _queuedEventsController;
    BaseUI& _mui;
    std::map<std::string, int> _exceptions; // by class
    std::vector<Ref<Window>> _subscribed;
    Subscriptions _lifetime;
};
