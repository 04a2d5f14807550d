#pragma once
#include <map>
#include <vector>

#include "engine/reactive/Signal.h"
#include "engine/scene/Math.h"
#include "engine/scene/Ref.h"
#include "engine/world/Touches.h"

class Interface;
class TouchTarget;

// Gives each touch to the widget that took its press. What no widget takes is left to the park.
class WidgetTouches {
public:
    WidgetTouches(const Interface& interface, const Touches& touches) : _interface(interface), _touches(touches) {}

    Signal<TouchTarget*> Pressed; // by a finger, before it answers
    Signal<TouchTarget*> Tapped;  // pressed, and released there; also a button that can't be used, which may say why

    void Step();  // in phase Events, once the touches of the step are there
    void LetGo(); // of all that fingers hold: something has taken the screen
    const std::vector<Touch>& NotTaken() const { return _notTaken; } // in this step

private:
    struct Held {
        Ref<TouchTarget> target; // none: something that is only in the way
        Vec2 pressedAt;
        bool hasTravelled = false;
    };
    void Give(const Touch& touch);
    void Turn(const Touch& wheel);
    void Travel(Held& held, const Touch& touch);

    const Interface& _interface;
    const Touches& _touches;
    std::map<int, Held> _held; // by finger
    std::vector<Touch> _notTaken;
};
