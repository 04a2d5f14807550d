#pragma once
#include <boost/describe.hpp>
#include <functional>

#include "engine/scene/Component.h"
#include "engine/scene/Math.h"

// The park's name on its gate: what shows over the park leaves it in sight.
class ParkName : public Component {
public:
    using ListedAs = ParkName;
    Vec2 _half{6, 1.1f}; // its size, in units of the park

    // How far up or down a box on the screen, between these corners, must move to leave the name free.
    float WayOff(Vec2 low, Vec2 high, const std::function<Vec2(Vec3 inPark)>& placeOf) const;
};
BOOST_DESCRIBE_STRUCT(ParkName, (), (_half))
