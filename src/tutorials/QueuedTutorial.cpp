#include "tutorials/QueuedTutorial.h"

#include <variant>

#include "engine/scene/Scene.h"
#include "tutorials/TutorialSystem.h"

class QueuedTutorial::TutorialEvent : public QueuedEvent<QueuedTutorial, std::monostate>,
                                      public std::enable_shared_from_this<TutorialEvent> {
public:
    TutorialEvent(QueuedTutorial& tutorial, QueuedEventType type) : QueuedEvent(&tutorial, {}, type) {}
    bool IsGlobal() const override { return true; }
    void Play() override {
        QueuedTutorial& tutorial = *_eventHolder;
        if (tutorial._mainTutorial.IsPlayerBusy()) { // since it waits here
            InvokeEnded();
            return tutorial.AddEvent(EventType());
        }
        tutorial._playing = weak_from_this();
        tutorial._refusal = tutorial._mainTutorial.LightRefused.SubscribeOnce([&tutorial] { tutorial.Leave(); });
        tutorial.StartTutorial();
    }
};

void QueuedTutorial::AddEvent(QueuedEventType type) {
    if (_mainTutorial.IsPlayerBusy())
        _mainTutorial.In().tasks.Start("wait to teach", _mainTutorial.In().life.Token(), AddOnceFree(type));
    else
        _queuedEventsController.AddEvent(std::make_shared<TutorialEvent>(*this, type));
}

// Not on the way from one building to the next.
Task<> QueuedTutorial::AddOnceFree(QueuedEventType type) {
    static constexpr double Look = 0.25, OnTheWay = 1; // seconds
    for (double free = 0; free < OnTheWay; free = _mainTutorial.IsPlayerBusy() ? 0 : free + Look)
        co_await Seconds{Look};
    AddEvent(type);
}

void QueuedTutorial::Leave() {
    Disposable.Clear();
    _mainTutorial.HideWindow();
    _mainTutorial.HideArrow(_arrow);
    EndEvent();
}

void QueuedTutorial::EndEvent() {
    _refusal.End();
    if (const auto playing = _playing.lock()) {
        _playing.reset();
        playing->InvokeEnded();
    }
}
