#pragma once
#include <boost/describe.hpp>

#include "engine/reactive/Subscription.h"
#include "engine/scene/Component.h"

class MHybridEvent;

// Beside what a building's next star brings: ice cream, while its days last.
class HybridEventRewardIcon : public Component {
public:
    Ref<Object> _icon;

    void Enable() override;
    void Disable() override { _enabled.Clear(); }

private:
    friend Container;
    struct Needs {
        MHybridEvent& mHybridEvent;
    };
    Given<Needs> _needs;
    Subscriptions _enabled;
};
BOOST_DESCRIBE_STRUCT(HybridEventRewardIcon, (), (_icon))
