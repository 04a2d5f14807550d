#pragma once
#include <boost/describe.hpp>
#include <limits>
#include <optional>
#include <vector>

#include "engine/scene/Component.h"
#include "engine/scene/Math.h"

class BaseUI;
class Clock;
class Object;

// What something does that finds no room beside all for which it has to make way.
enum class WithoutRoom {
    CoversAllButButtons,
    SparesTexts, // and its own kind, and the buttons
    StaysAway
};
BOOST_DESCRIBE_ENUM(WithoutRoom, CoversAllButButtons, SparesTexts, StaysAway)

// On all that lies over the park and is to be read or tapped there: buttons that stay where they are, and what hangs
// over buildings and people. None may cover another, so each asks its `Obstacles` for its place.
class CoversPark : public Component {
public:
    using ListedAs = CoversPark;

    int _rank = 0;   // moves aside for all with a smaller one, and for the older ones of its own; 0 stays where it is
    float _tail = 0; // units that hang down from it and may not be covered either
    bool _isText = false; // to be read, not only a mark
    WithoutRoom _withoutRoom = WithoutRoom::CoversAllButButtons;
};
BOOST_DESCRIBE_STRUCT(CoversPark, (), (_rank, _tail, _isText, _withoutRoom))

// All for which something has to make way, and the park's name, as they lie in this picture. `own` is what moves, with
// all that hangs on it; without one it is something that is only drawn.
class Obstacles {
public:
    explicit Obstacles(const BaseUI& ui, const Object* own = nullptr);

    // How far a box on the canvas, between these corners, must move to lie beside them and on the screen. None where
    // that is too far for anybody to see what it belongs to. It doesn't go below the lowest place.
    std::optional<Vec2> WayOff(Vec2 low, Vec2 high, float lowest = -std::numeric_limits<float>::infinity()) const;

    // Whether something thin can lie between these corners. It may cross the park's name.
    bool CanCross(Vec2 low, Vec2 high) const;

private:
    struct Obstacle {
        int rank;
        bool isText;
        Vec2 low, high;
        bool isParkName = false;
    };
    std::vector<Obstacle> _all;
    Vec2 _edge; // of the screen, from its middle
    int _rank = 0;
    WithoutRoom _withoutRoom = WithoutRoom::CoversAllButButtons;
};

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
