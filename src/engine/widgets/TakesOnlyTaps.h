#pragma once
#include <boost/describe.hpp>

#include "engine/scene/Component.h"

// On what hangs over the world: a finger only taps there. Who drags, pinches or turns the wheel moves what is behind.
class TakesOnlyTaps : public Component {};
BOOST_DESCRIBE_STRUCT(TakesOnlyTaps, (), ())
