#pragma once
#include <map>
#include <vector>

#include "engine/reactive/Signal.h"
#include "engine/scene/Math.h"
#include "engine/scene/Ref.h"
#include "engine/world/Touches.h"

class Clock;
class Interface;
class Screen;
class TouchTarget;

// A touch that no widget takes, and what it can press as it comes down.
struct ParkTouch : Touch {
    enum class Press {
        Anything,
        TheSame, // as the tap that it follows at once in the same place
        Nothing, // it has been moving about on something else
    };
    Press press = Press::Anything;
};

// Gives each touch to the widget that took its press. What no widget takes is left to the park, and so is a finger that
// travels on what can only be tapped there. After some way a touch is no tap any more, and a quick second tap presses
// only what the first one did: what has come into its place meanwhile was never meant.
class WidgetTouches {
public:
    WidgetTouches(const Interface& interface, const Touches& touches, const Screen& screen, const Clock& clock)
        : _interface(interface), _touches(touches), _screen(screen), _clock(clock) {}

    Signal<TouchTarget*> Pressed; // by a finger, before it answers
    Signal<TouchTarget*> Tapped;  // pressed, and released there; also a button that can't be used, which may say why

    void Step();  // in phase Events, once the touches of the step are there
    void LetGo(); // of all that fingers hold: something has taken the screen
    const std::vector<ParkTouch>& NotTaken() const { return _notTaken; } // in this step

private:
    struct Finger {
        Vec2 pressedAt, place;
        Ref<TouchTarget> target = {}; // none: the park, or something that is only in the way
        Ref<TouchTarget> list = {};   // takes the finger over once it travels
        bool isOverPark = false;      // as the park does here
        bool isParks = false;         // it has it already
        bool isTap = true;            // so far
    };
    struct PressedThing {
        Ref<TouchTarget> target = {}, list = {};
        bool isParks = false;
        Vec2 place{0};
        double at = -1; // unscaled time
    };
    void Press(const Touch& touch);
    void Move(Finger& finger, const Touch& touch);
    void Release(Finger finger, const Touch& touch);
    void Turn(const Touch& wheel);
    static void GiveToList(Finger& finger, const Touch& touch);
    void GiveToPark();
    bool IsTheSame(TouchTarget* target, const Ref<TouchTarget>& list) const; // as the last press had
    float Way(Vec2 from, Vec2 to) const;                                     // share of the screen's height

    const Interface& _interface;
    const Touches& _touches;
    const Screen& _screen;
    const Clock& _clock;
    std::map<int, Finger> _fingers; // on the screen
    PressedThing _last;
    std::vector<ParkTouch> _notTaken;
};
