#pragma once
#include "engine/frame/Task.h"
#include "engine/scene/Given.h"

class Clock;
class Fingers;
class MCamera;
class MUI;
class QueuedEventsController;
class Window;

// What the player is at: who says or opens something unasked waits for a quiet moment, and disturbs nobody.
class QuietMoment {
public:
    static constexpr bool IsPerScene = true;

    bool IsNow() const;                               // the player looks at nothing but the park
    bool IsAloneOverPark(const Window& window) const; // or not even that is open
    bool IsPlayerBuying() const;                      // or choosing a look
    bool IsPlayerBusy() const;                        // with that, or with the helpers that a quest wants tapped

    // Waits until it has been quiet for so many seconds, the last of them without a finger on the screen.
    Task<> Lasting(double seconds, double untouched = 0) const;

private:
    friend Container;
    struct Needs {
        const MUI& mUI;
        const QueuedEventsController& queuedEventsController;
        const Fingers& fingers;
        const MCamera& mCamera;
        const Clock& clock;
    };
    Given<Needs> _needs;
};
