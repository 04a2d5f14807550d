#pragma once
#include <boost/describe.hpp>

#include "engine/scene/Object.h"

// How far the camera can go over a park, or over the part of it that is open.
class CameraMovementBoundaries : public Component {
public:
    Ref<Object> BottomLeft, TopRight, DefaultPosition;
    Ref<Object> SeenFirst; // what the first view shows on a wide screen, too, above the buttons; can be missing
    // So many metres further back, that is up, a wide screen begins: what's new would else be under the counters there.
    float FurtherBackWhenWide = 0;
    float FurtherLeftWhenWide = 0; // metres, too: a wide screen sees the whole park's width, not what is open of it
    float DefaultOrthoSize = 20, MinOrthoSize = 10, MaxOrthoSize = 30; // half of the height it sees, in units
};
BOOST_DESCRIBE_STRUCT(CameraMovementBoundaries, (),
                      (BottomLeft, TopRight, DefaultPosition, SeenFirst, FurtherBackWhenWide, FurtherLeftWhenWide,
                       DefaultOrthoSize, MinOrthoSize, MaxOrthoSize))
