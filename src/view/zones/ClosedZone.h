#pragma once
#include <boost/describe.hpp>

#include "engine/scene/Object.h"

// On the sign of a zone that isn't open yet, and on lots where a building is to come: while it is there, the colours
// below an object are pale.
class ClosedZone : public Component {
public:
    Ref<Object> _zone;
    float _paleness = 0.5f; // 0 to 1

    void Enable() override { Mute(_paleness); }
    void Disable() override { Mute(0); }

private:
    void Mute(float paleness) const;
};
BOOST_DESCRIBE_STRUCT(ClosedZone, (), (_zone, _paleness))
