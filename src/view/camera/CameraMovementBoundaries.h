#pragma once
#include <boost/describe.hpp>

#include "engine/scene/Object.h"

// How far the camera can go over a park, or over the part of it that is open.
class CameraMovementBoundaries : public Component {
public:
    Ref<Object> BottomLeft, TopRight, DefaultPosition;
    float DefaultOrthoSize = 20, MinOrthoSize = 10, MaxOrthoSize = 30; // half of the height it sees, in units
    // For a wide window that sees too little of the height otherwise: up to so many units more at both sides, and so
    // far ahead of its default position it begins, or behind it when below 0.
    float WideMargin = 0, WideAhead = 0;
};
BOOST_DESCRIBE_STRUCT(CameraMovementBoundaries, (),
                      (BottomLeft, TopRight, DefaultPosition, DefaultOrthoSize, MinOrthoSize, MaxOrthoSize, WideMargin,
                       WideAhead))
