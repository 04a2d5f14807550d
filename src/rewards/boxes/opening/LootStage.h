#pragma once
#include <deque>
#include <functional>

#include "engine/frame/Task.h"
#include "engine/scene/Given.h"

class BaseUI;
class Clock;
class MSceneLoader;
class QueuedEventsController;
class Scene;
class Window;

// What the player has bought or won takes the screen in turn: boxes, clothes, the thanks for a game without ad breaks.
// Until he has seen all of it the popup queue is held, and no lesson lights anything. Nothing opens behind
// his back: who is on his way to another scene sees it when he returns.
class LootStage {
public:
    static constexpr bool IsPerScene = true;

    void Show(const Window& window, std::function<void()> open); // its turn lasts until the window is closed

private:
    struct Turn {
        const Window* window;
        std::function<void()> open;
    };
    Task<> PlayTurns();
    bool IsSeen() const;
    bool IsOver(const Window& shown) const;

    friend Container;
    struct Needs {
        Scene& scene;
        const BaseUI& baseUI;
        QueuedEventsController& queuedEventsController;
        const MSceneLoader& mSceneLoader;
        const Clock& clock;
    };
    Given<Needs> _needs;
    std::deque<Turn> _turns; // that wait
};
