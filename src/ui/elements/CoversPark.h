#pragma once
#include <boost/describe.hpp>

#include "engine/scene/Component.h"
#include "engine/scene/Math.h"

class BaseUI;
class Object;

// On a button that lies over the park for good. What shows in the park and must be seen moves aside for it.
class CoversPark : public Component {
public:
    using ListedAs = CoversPark;

    // How far a box on the canvas, between these corners, must move to lie beside all of them and on the screen. Not at
    // all where that is too far for anybody to see what it belongs to. What is its own isn't in its way.
    static Vec2 WayOff(const BaseUI& ui, Vec2 low, Vec2 high, const Object* own = nullptr);
};
BOOST_DESCRIBE_STRUCT(CoversPark, (), ())
