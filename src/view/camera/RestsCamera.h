#pragma once
#include <boost/describe.hpp>

#include "engine/scene/Component.h"
#include "engine/scene/Given.h"

class Clock;
class MCamera;

// On a window that hides most of the park: behind it the park stands still, as a picture that costs nothing.
class RestsCamera final : public Component {
public:
    void Enable() override;
    void Disable() override;

private:
    friend Container;
    struct Needs {
        const Clock& clock;
        const MCamera& mCamera;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(RestsCamera, (), ())
