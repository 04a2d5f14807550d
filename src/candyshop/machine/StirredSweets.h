#pragma once
#include <boost/describe.hpp>

#include "engine/motion/ShownMotion.h"
#include "engine/scene/Component.h"

class ClawFingers;
class ParticleSystem;

// The sweets in the claw machine hop and glitter while the claw rummages among them, the nearest ones most. They only
// look like that: they lie still, and what it catches doesn't depend on it.
class StirredSweets final : public Component, public ShownMotion {
public:
    ClawFingers* _claw = nullptr;
    ParticleSystem* _glitter = nullptr;

    void Disable() override { _isStirred = false; }
    void Show(double time) override;

private:
    void Hop(double time) const;

    bool _isStirred = false;
};
BOOST_DESCRIBE_STRUCT(StirredSweets, (), (_claw, _glitter))
