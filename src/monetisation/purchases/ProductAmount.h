#pragma once
#include <boost/describe.hpp>

#include "engine/reactive/Subscription.h"
#include "engine/scene/Component.h"
#include "engine/scene/Given.h"

class Label;
class MBoosters;

// Tells how much the product of the ShopIAPButton beside it gives, from the catalogue.
class ProductAmount : public Component {
public:
    Ref<Label> _amount;

    void Enable() override;
    void Disable() override { _enabled.Clear(); }

private:
    friend Container;
    struct Needs {
        MBoosters& mBoosters;
    };
    Given<Needs> _needs;
    Subscriptions _enabled;
};
BOOST_DESCRIBE_STRUCT(ProductAmount, (), (_amount))
