#pragma once
#include <boost/describe.hpp>

#include "engine/scene/Component.h"

// The bar with a window's title and cross. Tips leave it in sight.
class WindowHead final : public Component {};
BOOST_DESCRIBE_STRUCT(WindowHead, (), ())
