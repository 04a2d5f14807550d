#pragma once
#include <boost/describe.hpp>

#include "engine/scene/Component.h"

// On what lies over the park and has its own place: buttons, arrows, and what people say. Marks and tips make way for
// it.
class CoversPark : public Component {
public:
    using ListedAs = CoversPark;
};
BOOST_DESCRIBE_STRUCT(CoversPark, (), ())
