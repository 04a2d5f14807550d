#pragma once
#include <boost/describe.hpp>

#include "engine/content/Names.h"
#include "engine/scene/Object.h"
#include "engine/world/models/RecipeName.h"
#include "park/speech/DialogueInfo.h"

class Level;

// Something to look at that the park gets with a star level, such as a lighthouse, or with a star on the way to the
// next one. Its object is off until the player has seen it appear.
class StarSight : public Component {
public:
    int _number = 0; // the star level that brings it, as the bar of stars has it
    // On the screen of that star level, unless that shows a new zone
    Term _name;
    RecipeName _icon;

    int _stars = 0;               // instead of a star level: so many stars of the park
    Term _greeting;               // what is said there then; {0}: the stars
    Ref<DialogueInfo> _whoGreets; // none: nobody says anything
    float _visit = 2.5f;          // seconds until the camera flies back; longer where what is said has no room then

    static StarSight* Of(const Level& level, int starLevel); // counted from 0; none: it brings none
    static void ShowUpTo(const Level& level, int starLevel); // those that were seen before

    void Appear();
};
BOOST_DESCRIBE_STRUCT(StarSight, (), (_number, _name, _icon, _stars, _greeting, _whoGreets, _visit))
