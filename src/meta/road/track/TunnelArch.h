#pragma once
#include <boost/describe.hpp>

#include "engine/motion/ShownMotion.h"
#include "engine/scene/Component.h"

// Spans the road, and fades before it would come between the runner and the player.
class TunnelArch : public Component, public ShownMotion {
public:
    float _fadesFrom = 6, _fadesTo = 2; // units ahead of the runner

    void Show(double time) override;
};
BOOST_DESCRIBE_STRUCT(TunnelArch, (), (_fadesFrom, _fadesTo))
