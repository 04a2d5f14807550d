#pragma once
#include <boost/describe.hpp>

#include "engine/scene/Component.h"

// On an item of Columns: it reaches over the columns at its right, too, as long as they are no longer than its own.
class FillsRow : public Component {};
BOOST_DESCRIBE_STRUCT(FillsRow, (), ())
