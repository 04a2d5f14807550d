#pragma once
#include <boost/describe.hpp>

#include "engine/scene/Component.h"

// Fades and locks all that is below its object at once.
class CanvasGroup final : public Component {
public:
    float _alpha = 1;
    bool _isInteractable = true; // off: its buttons can't be used, but still take the touch
    bool _takesTouches = true;   // off: fingers go through
};
BOOST_DESCRIBE_STRUCT(CanvasGroup, (), (_alpha, _isInteractable, _takesTouches))
