#pragma once
#include "engine/frame/Task.h"
#include "tutorials/QueuedTutorial.h"

class Window;

// Shows what a window is for. Who opens it by himself learns that there. Who doesn't is led to it by a light, in a
// quiet moment and not soon after another light.
class WindowTutorial : public QueuedTutorial {
public:
    using QueuedTutorial::QueuedTutorial;

protected:
    void TeachWhoComes(Window& window); // from now on
    void LeadThere(QueuedEventType type);

    virtual bool CanTeachNow() const { return true; }
    virtual void TeachThere() = 0; // the player has just opened it
    void Leave() override;         // and learns it once he comes by himself

private:
    void OnOpened();
    Task<> LeadInGoodTime(QueuedEventType type);

    Ref<Window> _window;
    Subscriptions _visits;
    bool _wasThere = false; // and knows the way
};
