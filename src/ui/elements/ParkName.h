#pragma once
#include <boost/describe.hpp>

#include "engine/scene/Component.h"
#include "engine/scene/Math.h"

// The park's name on its gate: what shows over the park leaves it in sight.
class ParkName : public Component {
public:
    using ListedAs = ParkName;
    Vec2 _halfSize{6, 1.1f}; // units of the park
};
BOOST_DESCRIBE_STRUCT(ParkName, (), (_halfSize))
