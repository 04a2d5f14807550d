#include "tutorials/QueuedTutorial.h"

#include <variant>

class QueuedTutorial::TutorialEvent : public QueuedEvent<QueuedTutorial, std::monostate>,
                                      public std::enable_shared_from_this<TutorialEvent> {
public:
    TutorialEvent(QueuedTutorial& tutorial, QueuedEventType type) : QueuedEvent(&tutorial, {}, type) {}
    bool IsGlobal() const override { return true; }
    void Play() override {
        QueuedTutorial& tutorial = *_eventHolder;
        tutorial._playing = weak_from_this();
        tutorial.StartTutorial();
    }
};

void QueuedTutorial::AddEvent(QueuedEventType type) {
    _queuedEventsController.AddEvent(std::make_shared<TutorialEvent>(*this, type));
}

void QueuedTutorial::EndEvent() {
    if (const auto playing = _playing.lock()) {
        _playing.reset();
        playing->InvokeEnded();
    }
}
