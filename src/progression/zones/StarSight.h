#pragma once
#include <boost/describe.hpp>

#include "engine/content/Names.h"
#include "engine/scene/Component.h"
#include "engine/world/models/RecipeName.h"

class Level;

// Something to look at that the park gets with a star level, such as a lighthouse. Its object is off until the player
// has seen it appear.
class StarSight : public Component {
public:
    int _number = 0; // the star level that brings it, as the bar of stars has it
    // On the screen of that star level, unless that shows a new zone
    Term _name;
    RecipeName _icon;

    static StarSight* Of(const Level& level, int starLevel); // counted from 0; none: it brings none
    static void ShowUpTo(const Level& level, int starLevel); // those that were seen before

    void Appear();
};
BOOST_DESCRIBE_STRUCT(StarSight, (), (_number, _name, _icon))
