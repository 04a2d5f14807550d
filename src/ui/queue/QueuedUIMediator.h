#pragma once
#include <map>
#include <vector>

#include "engine/scene/Ref.h"
#include "ui/base/WindowType.h"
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

    // The next so many openings of the window don't wait.
    void AddToExceptions(WindowType window, int amount) { _exceptions[window] += amount; }

private:
    struct WindowData {
        void (Window::*OnPlay)() = nullptr;
        Ref<Window> window;
    };
    class WindowEvent;
    void SubscribeTo(Window& window);
    bool OpensNow(Window& window, void (Window::*open)());

    QueuedEventsController& _queuedEventsController;
    BaseUI& _mui;
    std::map<WindowType, int> _exceptions;
    std::vector<Ref<Window>> _subscribed;
};
