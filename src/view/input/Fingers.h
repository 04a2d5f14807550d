#pragma once
#include <vector>

#include "engine/scene/Given.h"
#include "engine/world/Touches.h"

class Scene;

// The fingers that are on the screen now, in the order in which they came: what gestures (drag, swipe, pinch) start
// from.
class Fingers {
public:
    static constexpr bool IsPerScene = true;

    enum class Phase { Began, Stationary, Moved, Ended };
    struct Finger {
        int id;
        Phase phase; // once it moved it counts as moving, until another one comes or goes
        Vec2 place;  // pixels from the lower left corner
    };

    void Construct(Scene& scene);
    static constexpr auto Inject = &Fingers::Construct;

    const std::vector<Finger>& All() const { return _all; }
    int Count() const { return static_cast<int>(_all.size()); }
    bool DoesAnyStay() const; // and isn't being lifted just now

private:
    void Step();
    void Take(const Touch& touch);

    friend Container;
    struct Needs {
        const Touches& touches;
    };
    Given<Needs> _needs;
    std::vector<Finger> _all;
    std::vector<Touch> _late; // lifted in the step in which they came: everybody sees them for a step
};
