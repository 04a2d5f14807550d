#pragma once
#include <boost/describe.hpp>
#include <map>
#include <string>
#include <vector>

#include "engine/scene/Component.h"
#include "engine/scene/Math.h"

class Random;

// Gives each guest and helper colours of his own, so that hardly anybody meets his double, and a size that can be seen
// from afar. Only for the eye.
class Wardrobe : public Component {
public:
    using Colors = std::map<std::string, Color>; // by their names in the figure below

    // One of each is drawn as somebody is made, for good. An empty list leaves what the character has.
    std::vector<Colors> _complexions; // skin and hair
    std::vector<Colors> _clothes;
    float _size = 1; // of the character's own

    void Wake() override;

private:
    friend Container;
    struct Needs {
        Random& random;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(Wardrobe, (), (_complexions, _clothes, _size))
