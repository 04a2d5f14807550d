/*
 * Puts a tutorial in the queue as an event whose turn ends when the lesson releases what it holds.
 */
#include "tutorials/QueuedTutorial.h"

#include <variant>

#include "tutorials/TutorialSystem.h"

class QueuedTutorial::TutorialEvent : public QueuedEvent<QueuedTutorial, std::monostate>,
                                      public std::enable_shared_from_this<TutorialEvent> {
public:
    TutorialEvent(QueuedTutorial& tutorial, QueuedEventType type) : QueuedEvent(&tutorial, {}, type) {}
    bool IsGlobal() const override { return true; }
    void Play() override { // the turn is held first, and so given back last
        QueuedTutorial& lesson = *_eventHolder;
        // A weak pointer, since the lesson stores this callback: it doesn't keep the event alive,
        // and does nothing once the event is gone.
        lesson.Hold([playing = weak_from_this()] {
            if (const auto event = playing.lock()) event->InvokeEnded();
        });
        lesson.Hold([&lesson] { lesson._mainTutorial.HideWindow(); });
        lesson.StartTutorial();
    }
};

void QueuedTutorial::AddEvent(QueuedEventType type) {
    _queuedEventsController.AddEvent(std::make_shared<TutorialEvent>(*this, type));
}
