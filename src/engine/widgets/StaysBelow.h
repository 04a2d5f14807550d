#pragma once
#include <boost/describe.hpp>

#include "engine/scene/Component.h"

// On an item of Columns: it always comes right below the one before it.
class StaysBelow : public Component {};
BOOST_DESCRIBE_STRUCT(StaysBelow, (), ())
