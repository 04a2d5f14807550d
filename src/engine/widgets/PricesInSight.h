#pragma once
#include <vector>

#include "engine/scene/Math.h"
#include "engine/scene/Ref.h"

class Clock;
class Interface;
class Screen;
class TouchTarget;

// Remembers which prices there were as the player tapped: one that has only just come under his finger he can't have
// meant. After a calm tap he knows all that there are, so that the next one can buy them; quick taps show him nothing
// new.
class PricesInSight {
public:
    PricesInSight(const Interface& interface, const Screen& screen, const Clock& clock)
        : _interface(interface), _screen(screen), _clock(clock) {}

    bool CanBeMeant(const TouchTarget* touched, Vec2 place); // by the tap that comes now: call it once for each

private:
    struct Price { // of whatever has to be meant
        Ref<TouchTarget> target;
        Vec2 place;
        int meaning;
    };
    struct Tap {
        Vec2 place;
        double at; // unscaled time
    };
    std::vector<Price> Shown(const TouchTarget* touched) const;
    bool IsAmong(const std::vector<Price>& prices, const Price& price) const;
    double RestAt(Vec2 place) const;                    // of the finger about there, in seconds
    bool IsWithin(float way, Vec2 from, Vec2 to) const; // a share of the screen's height

    const Interface& _interface;
    const Screen& _screen;
    const Clock& _clock;
    std::vector<Price> _known;
    std::vector<Tap> _lastTaps; // the latest first
};
