#include "ui/queue/QueuedUIMediator.h"

#include <boost/core/demangle.hpp>

#include "ui/base/BaseUI.h"
#include "ui/queue/QueuedEventsController.h"

static std::string ClassOf(const Window& window) {
    const std::string name = boost::core::demangle(typeid(window).name());
    return name.substr(name.rfind(':') + 1);
}

class QueuedUIMediator::WindowEvent : public QueuedEvent<QueuedUIMediator, WindowData> {
public:
    using QueuedEvent::QueuedEvent;
    bool IsGlobal() const override { return _eventData.window && _eventData.window->IsGlobal(); }

    void Play() override {
        const WindowData data = _eventData;
        if (!data.window) return InvokeEnded(); // gone while it waited
        _lifetimeDisposables.Add(data.window->Closed1.Subscribe([this] { InvokeEnded(); }));
        _lifetimeDisposables.Add(data.window->OpeningDiscarded.Subscribe([this] { InvokeEnded(); }));
        (*data.window.*data.OnPlay)();
    }
};

void QueuedUIMediator::Enable() {
    for (Window* window : _mui.AllWindows()) SubscribeTo(*window);
    WindowLoaderModule& loader = _mui._windowLoaderModule;
    _lifetime.Add(loader.WindowLoaded.Subscribe([this](Window* window) { SubscribeTo(*window); }));
    _lifetime.Add(loader.WindowUnloaded.Subscribe([](Window* window) { UnsubscribeFrom(*window); }));
}

void QueuedUIMediator::Disable() {
    _lifetime.Clear();
    ForgetExceptions();
    for (const Ref<Window>& window : std::exchange(_subscribed, {}))
        if (window) UnsubscribeFrom(*window);
}

void QueuedUIMediator::SubscribeTo(Window& window) {
    window.InvokeOpening = [this](Window& w) { return OpensNow(w, &Window::ContinueOpen); };
    window.InvokeFadedOpening = [this](Window& w) { return OpensNow(w, &Window::ContinueOpenByFade); };
    _subscribed.emplace_back(window);
}

void QueuedUIMediator::UnsubscribeFrom(Window& window) {
    window.InvokeOpening = nullptr;
    window.InvokeFadedOpening = nullptr;
}

bool QueuedUIMediator::OpensNow(Window& window, void (Window::*open)()) {
    std::optional<QueuedEventType> type = window.QueuedAs();
    if (!type && !_mui.Owner().IsActive())
        type = {window._windowType().name, 35}; // nobody would see it: the player is elsewhere
    if (!type) return true;
    if (const auto exception = _exceptions.find(ClassOf(window)); exception != _exceptions.end()) {
        if (--exception->second == 0) _exceptions.erase(exception);
        return true;
    }
    QueuedEventsController& queue = _queuedEventsController;
    const bool isPlaying = queue.HasCurrentEvent() && queue.CurrentEventType() == *type;
    if (!isPlaying && !queue.HoldsEvent(*type))
        queue.AddEvent(std::make_shared<WindowEvent>(this, WindowData{open, window}, *type));
    return false;
}
