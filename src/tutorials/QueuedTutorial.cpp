#include "tutorials/QueuedTutorial.h"

#include <variant>

#include "tutorials/TutorialSystem.h"

class QueuedTutorial::TutorialEvent : public QueuedEvent<QueuedTutorial, std::monostate>,
                                      public std::enable_shared_from_this<TutorialEvent> {
public:
    TutorialEvent(QueuedTutorial& tutorial, QueuedEventType type) : QueuedEvent(&tutorial, {}, type) {}
    bool IsGlobal() const override { return true; }
    void Play() override {
        _eventHolder->_playing = weak_from_this();
        _eventHolder->StartTutorial();
    }
};

void QueuedTutorial::AddEvent(QueuedEventType type) {
    _queuedEventsController.AddEvent(std::make_shared<TutorialEvent>(*this, type));
}

void QueuedTutorial::Leave() {
    if (_playing.expired()) return; // it is over, and the light may be another one's
    Disposable.Clear();
    _mainTutorial.HideWindow();
    _mainTutorial.HideArrow(_arrow);
    EndEvent();
}

void QueuedTutorial::EndEvent() {
    if (const auto playing = _playing.lock()) {
        _playing.reset();
        playing->InvokeEnded();
    }
}
