#pragma once
#include "engine/scene/Component.h"
#include "engine/world/Touches.h"

// Something of the interface that a finger can hold. Whoever takes the press gets all that follows up to the release.
class TouchTarget : public Component {
public:
    virtual void Press(const Touch&) {}
    virtual void Drag(const Touch&) {}                                  // wherever the finger is by now
    virtual void Release(const Touch&, [[maybe_unused]] bool isOver) {} // not over it: slid away, or taken over

    // Takes a finger over from what is below it once that travels: a list that can be moved by its buttons.
    virtual bool TakesDrags() const { return false; }
    virtual Vec2 LeastTouchArea() const { return Vec2(0); } // units
    virtual float PressedBy() const { return 0; }           // how deep, from 0 to 1: all that lies on it shows that
};
