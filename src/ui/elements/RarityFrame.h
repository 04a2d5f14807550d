#pragma once
#include <boost/describe.hpp>

#include "engine/scene/Component.h"

// Has a frame for each rarity below it, from the most common one on, and shows one of them: their shapes tell what is
// rare without colours.
class RarityFrame : public Component {
public:
    void Show(int rarity) const;
};
BOOST_DESCRIBE_STRUCT(RarityFrame, (), ())
