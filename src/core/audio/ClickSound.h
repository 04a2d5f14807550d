#pragma once
#include <boost/describe.hpp>

#include "core/audio/AudioEvent.h"
#include "engine/scene/Component.h"

// Stands beside a button that clicks otherwise than all others.
class ClickSound : public Component {
public:
    AudioEvent _type = AudioEvent::ClickUI;
};
BOOST_DESCRIBE_STRUCT(ClickSound, (), (_type))
