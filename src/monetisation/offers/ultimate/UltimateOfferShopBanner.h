#pragma once
#include <boost/describe.hpp>

#include "engine/reactive/Subscription.h"
#include "engine/scene/Component.h"
#include "engine/scene/Given.h"

class BaseUI;

// Makes the button beside it tell what the ultimate offer holds.
class UltimateOfferShopBanner : public Component {
public:
    void Wake() override;

private:
    friend Container;
    struct Needs {
        BaseUI& baseUI;
    };
    Given<Needs> _needs;
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(UltimateOfferShopBanner, (), ())
