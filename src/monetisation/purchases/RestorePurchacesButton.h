#pragma once
#include <boost/describe.hpp>

#include "engine/reactive/Subscription.h"
#include "engine/scene/Component.h"

class MIAPManager;

// Restores purchases: makes the button beside it ask the store for what was bought for good, as on a new device.
class RestorePurchacesButton : public Component {
public:
    void Wake() override;
    void OnDestroy() override { _lifetime.Clear(); }

private:
    friend Container;
    struct Needs {
        const MIAPManager& mIAPManager;
    };
    Given<Needs> _needs;
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(RestorePurchacesButton, (), ())
