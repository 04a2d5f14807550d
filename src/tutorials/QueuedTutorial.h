#pragma once
#include <memory>

#include "engine/frame/Task.h"
#include "tutorials/BaseTutorial.h"
#include "ui/queue/QueuedEventsController.h"

// A tutorial that takes over the screen, and so waits in the queue for its turn.
class QueuedTutorial : public BaseTutorial, public IQueuedEventsHolder {
public:
    QueuedTutorial(TutorialSystem& mainTutorial, QueuedEventsController& queue)
        : BaseTutorial(mainTutorial), _queuedEventsController(queue) {}

protected:
    void AddEvent(QueuedEventType type); // once the player has closed the window of a building
    virtual void StartTutorial() = 0;    // its turn has come; calls EndEvent once it is over
    void EndEvent();
    virtual void Leave(); // the player would rather go on without it

    QueuedEventsController& _queuedEventsController;

private:
    class TutorialEvent;
    Task<> AddOnceFree(QueuedEventType type);
    std::weak_ptr<TutorialEvent> _playing;
    Subscription _refusal;
};
