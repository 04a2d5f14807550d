#pragma once
#include "tutorials/BaseTutorial.h"
#include "ui/queue/QueuedEventsController.h"

// A tutorial that takes over the screen, and so waits in the queue for its turn.
class QueuedTutorial : public BaseTutorial, public IQueuedEventsHolder {
public:
    QueuedTutorial(TutorialSystem& mainTutorial, QueuedEventsController& queue)
        : BaseTutorial(mainTutorial), _queuedEventsController(queue) {}

protected:
    void AddEvent(QueuedEventType type);
    virtual void StartTutorial() = 0; // its turn has come, and lasts until End

    QueuedEventsController& _queuedEventsController;

private:
    class TutorialEvent;
};
