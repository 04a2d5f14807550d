#pragma once
#include <boost/describe.hpp>
#include <map>
#include <string>
#include <vector>

#include "engine/scene/Component.h"
#include "engine/scene/Math.h"

class Random;

// Gives each guest and helper colours of his own, so that hardly anybody meets his double. Only for the eye.
class Wardrobe : public Component {
public:
    using ListedAs = Wardrobe;
    using Colors = std::map<std::string, Color>; // by their names in the figure below

    // Whoever is made has the next one of each, for good: neighbours in a list should differ most. An empty list leaves
    // what the character has.
    std::vector<Colors> _complexions; // skin and hair
    std::vector<Colors> _clothes;

    void Wake() override;

private:
    int NextTurn() const;

    friend Container;
    struct Needs {
        Random& random;
    };
    Given<Needs> _needs;
    int _turn = 0; // the next one has the next
};
BOOST_DESCRIBE_STRUCT(Wardrobe, (), (_complexions, _clothes))
