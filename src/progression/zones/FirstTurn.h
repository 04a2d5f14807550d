#pragma once
#include <boost/describe.hpp>

#include "engine/scene/Component.h"
#include "engine/scene/Math.h"

// A part of a ride that is to come: it turns once as its zone opens.
class FirstTurn : public Component {
public:
    Vec3 _by{0, 360, 0}; // degrees
    float _seconds = 1.3f;
};
BOOST_DESCRIBE_STRUCT(FirstTurn, (), (_by, _seconds))
