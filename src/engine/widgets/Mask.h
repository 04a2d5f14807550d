#pragma once
#include <boost/describe.hpp>

#include "engine/scene/Component.h"

// Shows what is below its object only inside its own rect.
class Mask final : public Component {
public:
    float _lowerFade = 0, _upperFade = 0; // over so many units it fades away towards that edge
};
BOOST_DESCRIBE_STRUCT(Mask, (), (_lowerFade, _upperFade))
