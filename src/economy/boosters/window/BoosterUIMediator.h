#pragma once
#include "engine/scene/Given.h"
#include "ui/queue/IQueuedEvent.h"

class BoosterBase;
class Container;
class MUI;
class QueuedEventsController;

// Shows a booster to the player as soon as the screen is free for it.
class BoosterUIMediator : public IQueuedEventsHolder {
public:
    void OpenBoosterWindow(BoosterBase& booster) const; // nothing while another one waits

private:
    class BoosterPopupEvent;

    friend Container;
    struct Needs {
        MUI& mUI;
        QueuedEventsController& queuedEventsController;
    };
    Given<Needs> _needs;
};
