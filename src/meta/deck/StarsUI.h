#pragma once
#include <boost/describe.hpp>
#include <vector>

#include "engine/scene/Component.h"
#include "engine/scene/Math.h"

class Image;

// How far a card can grow: its stars, and the places of those still to come.
class StarsUI : public Component {
public:
    std::vector<Image*> _stars;

    void Set(int stars, Color missing) const; // from 0, which is one star
};
BOOST_DESCRIBE_STRUCT(StarsUI, (), (_stars))
