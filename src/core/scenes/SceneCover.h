#pragma once
#include <boost/describe.hpp>

#include "engine/scene/Component.h"
#include "engine/widgets/CanvasGroup.h"

// The transition between scenes: covers the whole screen while one scene takes the place of another. Active only then.
class SceneCover : public Component {
public:
    Ref<CanvasGroup> _fader;
    float _fadeTime = 0.35f; // seconds, to come and to go
};
BOOST_DESCRIBE_STRUCT(SceneCover, (), (_fader, _fadeTime))
