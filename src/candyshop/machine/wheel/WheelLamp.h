#pragma once
#include <boost/describe.hpp>

#include "engine/scene/Component.h"
#include "engine/scene/Math.h"

// A lamp on the rim of the wheel. It rises into its place from below the rim as the wheel comes.
class WheelLamp : public Component {
public:
    Ref<Object> _lampOn, _lampOff;

    void Switch(bool lampOn) const;
};
BOOST_DESCRIBE_STRUCT(WheelLamp, (), (_lampOn, _lampOff))
