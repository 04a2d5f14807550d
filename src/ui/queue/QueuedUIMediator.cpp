#include "ui/queue/QueuedUIMediator.h"

#include "ui/base/BaseUI.h"
#include "ui/queue/QueuedEventsController.h"

static const std::map<WindowType, QueuedEventType> Waiting{
    {WindowType::OfflineIncomePopup, QueuedEventType::OfflineScreen},
    {WindowType::LevelUpgradesWindow, QueuedEventType::LevelUpgradesScreen},
    {WindowType::Settings, QueuedEventType::SettingsScreen},
    {WindowType::WelcomeMessagePopup, QueuedEventType::WelcomeMessagePopup},
};

class QueuedUIMediator::WindowEvent : public QueuedEvent<QueuedUIMediator, WindowData> {
public:
    using QueuedEvent::QueuedEvent;
    bool IsGlobal() const override { return false; }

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
}

void QueuedUIMediator::Disable() {
    _exceptions.clear();
    for (const Ref<Window>& window : std::exchange(_subscribed, {}))
        if (window) window->InvokeOpening = window->InvokeFadedOpening = nullptr;
}

void QueuedUIMediator::SubscribeTo(Window& window) {
    window.InvokeOpening = [this](Window& w) { return OpensNow(w, &Window::ContinueOpen); };
    window.InvokeFadedOpening = [this](Window& w) { return OpensNow(w, &Window::ContinueOpenByFade); };
    _subscribed.emplace_back(window);
}

bool QueuedUIMediator::OpensNow(Window& window, void (Window::*open)()) {
    const WindowType kind = window._windowType();
    const auto waits = Waiting.find(kind);
    if (waits == Waiting.end()) return true;
    if (const auto exception = _exceptions.find(kind); exception != _exceptions.end() && exception->second > 0) {
        --exception->second;
        return true;
    }
    const QueuedEventType type = waits->second;
    QueuedEventsController& queue = _queuedEventsController;
    const bool isPlaying = queue.HasCurrentEvent() && queue.CurrentEventType() == type;
    if (!isPlaying && !queue.HoldsEvent(type))
        queue.AddEvent(std::make_shared<WindowEvent>(this, WindowData{open, window}, type));
    return false;
}
