#pragma once
#include <boost/describe.hpp>

#include "engine/reactive/Subscription.h"
#include "engine/scene/Component.h"

class MUI;

// The way out of the candy park: asks first, as it leads through the event's window.
class CandyShopHomeButton : public Component {
public:
    void Wake() override;

private:
    friend Container;
    struct Needs {
        MUI& mUI;
    };
    Given<Needs> _needs;
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(CandyShopHomeButton, (), ())
