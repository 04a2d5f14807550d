#pragma once
#include <boost/describe.hpp>

#include "engine/scene/Component.h"

// Draws the people here and below larger than they are, so that players see them from afar. Only for the eye: whatever
// goes by people's size, such as a splash, goes by their own.
class SeenFromAfar : public Component {
public:
    float _size = 1.17f; // of the character's own

    void Wake() override;
};
BOOST_DESCRIBE_STRUCT(SeenFromAfar, (), (_size))
