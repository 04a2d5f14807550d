#pragma once
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/reactive/Signal.h"
#include "engine/scene/Math.h"
#include "engine/scene/Ref.h"
#include "engine/widgets/PricesInSight.h"
#include "engine/world/Touches.h"

class Clock;
class Component;
class Interface;
class Screen;
class TouchTarget;

// What quick taps in one place have pressed in the park, which notes it here for the next of them.
struct PressedInPark {
    Ref<Component> thing = {};
    std::optional<Vec3> place = {}; // where it was then; none: nothing yet
};

// A touch that no widget takes.
struct ParkTouch : Touch {
    std::shared_ptr<PressedInPark> pressed = {}; // none: it only drags, as it has done elsewhere before
    bool isPinch = false;                        // as it goes: so it was no tap
};

// Gives each touch to the widget that took its press. What no widget takes is left to the park, and so is a finger that
// travels on what can only be tapped there. After some way a touch is no tap any more, and of quick taps in one place
// each presses only what the first one did: what has come there meanwhile was never meant. What costs something has to
// be meant in any case.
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
        Vec2 atLastPress{0};          // where it was as the last finger came
        Ref<TouchTarget> target = {}; // none: the park, or something that is only in the way
        int meaning = 0;              // that this had
        Ref<TouchTarget> list = {};   // takes the finger over once it travels
        bool isOverPark = false;      // as the park does here
        bool isParks = false;         // it has it already
        bool isTap = true;            // so far
        bool isPinch = false;         // another has moved what is under it
    };
    struct Tap {
        Vec2 place;
        Vec2 middle = place;   // of the quick taps there: about where the finger means to land
        int count = 1;         // of them
        double at = 0;         // unscaled time
        double followedAt = 0; // by the last tap there, whatever that did
        Ref<TouchTarget> target = {}, list = {};
        std::string path = {}; // of its object; entries of a list have the same
        int meaning = 0;
        bool isOverPark = false;
        std::shared_ptr<PressedInPark> inPark = {}; // none: a widget
    };
    void Press(const Touch& touch);
    void Move(Finger& finger, const Touch& touch);
    void Release(Finger finger, const Touch& touch);
    void Turn(const Touch& wheel);
    void LetGoOfCovered();
    bool IsCovered(const Finger& finger) const; // what it holds
    static void LetGo(int id, Finger& finger);
    static void GiveToList(Finger& finger, const Touch& touch);
    void GiveToPark();
    void NoticePinch(const Finger& finger);
    static Tap TapOn(TouchTarget* target, const Finger& finger);
    std::vector<Tap>::iterator RowOf(const Tap& tap); // of quick taps; its last one
    bool Count(Tap& tap);                             // false: it presses nothing
    bool IsMeant(const Tap& tap, const Tap& before) const;
    bool WaitsForRest(const Tap& tap, const Tap& before) const;
    bool IsStillThere(const Tap& tap) const; // what it pressed
    float Way(Vec2 from, Vec2 to) const;     // share of the screen's height

    const Interface& _interface;
    const Touches& _touches;
    const Screen& _screen;
    const Clock& _clock;
    std::map<int, Finger> _fingers; // on the screen
    std::vector<Tap> _lastTaps;     // one in each place, the latest first
    PricesInSight _prices{_interface, _screen, _clock};
    std::vector<ParkTouch> _notTaken;
};
