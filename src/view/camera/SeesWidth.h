#pragma once
#include <boost/describe.hpp>

#include "engine/reactive/Subscription.h"
#include "engine/scene/Component.h"
#include "engine/scene/Given.h"

class Screen;

// On a narrow screen the camera beside it, or the virtual one, sees as much from side to side as is needed, and more
// above and below.
class SeesWidth : public Component {
public:
    float _leastWidth = 0; // units

    void Wake() override;

private:
    friend Container;
    struct Needs {
        const Screen& screen;
    };
    Given<Needs> _needs;
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(SeesWidth, (), (_leastWidth))
