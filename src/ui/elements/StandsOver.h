#pragma once
#include <boost/describe.hpp>

#include "engine/scene/Component.h"
#include "engine/scene/Given.h"
#include "engine/scene/Math.h"

class BaseUI;
class Object;

// Keeps a widget where something of the world is on the screen. What it lies in must fill that.
class StandsOver : public Component {
public:
    Ref<Object> _thing;
    Vec3 _point{0}; // of it, in its own coordinates

    float raised = 0; // units over that place, as while it jumps

    void Enable() override { LateUpdate(); }
    void LateUpdate() override;

private:
    friend Container;
    struct Needs {
        const BaseUI& baseUI;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(StandsOver, (), (_thing, _point))
