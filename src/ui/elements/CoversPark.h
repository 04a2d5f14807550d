#pragma once
#include <boost/describe.hpp>
#include <limits>
#include <optional>

#include "engine/scene/Component.h"
#include "engine/scene/Math.h"

class BaseUI;
class Clock;
class Object;

// On all that lies over the park and is to be read or tapped there: buttons that stay where they are, and what hangs
// over buildings and people. None may cover another, so each asks here for its place.
class CoversPark : public Component {
public:
    using ListedAs = CoversPark;

    int _rank = 0; // moves aside for all with a smaller one, and for the older ones of its own; 0 stays where it is

    // How far a box on the canvas, between these corners, must move to lie beside all for which it has to make way,
    // beside the park's name, and on the screen. Without enough room it makes way for the buttons and its own kind, or
    // at least for the buttons. None where that is too far for anybody to see what it belongs to. `own` is what moves,
    // with all that hangs on it; it doesn't go below the lowest place.
    static std::optional<Vec2> WayOff(const BaseUI& ui, Vec2 low, Vec2 high, const Object* own = nullptr,
                                      float lowest = -std::numeric_limits<float>::infinity());
};
BOOST_DESCRIBE_STRUCT(CoversPark, (), (_rank))

// How far something has moved aside. It gets there smoothly, also when what it makes way for comes and goes.
class Sidestep {
public:
    Vec2 Follow(Vec2 aside, const Clock& clock); // once for each picture
    void Begin() { _isNew = true; }              // the next one is there at once

private:
    Vec2 _now{0};
    double _at = 0; // unscaled time
    bool _isNew = true;
};
