#pragma once
#include <boost/describe.hpp>

#include "engine/reactive/Subscription.h"
#include "engine/scene/Component.h"

class MCamera;

// Closes its window when the player taps the park.
class PopupAutoCloser : public Component {
public:
    void Wake() override;

private:
    friend Container;
    struct Needs {
        MCamera& mCamera;
    };
    Given<Needs> _needs;
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(PopupAutoCloser, (), ())
