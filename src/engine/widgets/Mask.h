#pragma once
#include <boost/describe.hpp>

#include "engine/scene/Component.h"

// Shows what is below its object only inside its own rect.
class Mask final : public Component {
public:
    float _lowerFade = 0, _upperFade = 0; // over so many units it fades away towards that edge
    float _besides = 0;                   // units that it shows beyond each side, such as shadows of what fills a list
};
BOOST_DESCRIBE_STRUCT(Mask, (), (_lowerFade, _upperFade, _besides))
