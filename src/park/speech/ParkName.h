#pragma once
#include <boost/describe.hpp>

#include "engine/scene/Component.h"
#include "engine/scene/Math.h"

// The park's name on its gate: what people say doesn't hide it.
class ParkName : public Component {
public:
    using ListedAs = ParkName;
    Vec2 _half{6, 0.8f}; // its size, in units of the park
};
BOOST_DESCRIBE_STRUCT(ParkName, (), (_half))
