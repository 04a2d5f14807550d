#pragma once
#include <boost/describe.hpp>

#include "engine/content/Names.h"
#include "engine/reactive/Subscription.h"
#include "engine/scene/Component.h"
#include "engine/scene/Given.h"

class GemPromise;
class Label;
class Texts;

// Tells how much the product of the ShopIAPButton beside it gives, from the catalogue. Boxes are no amount.
class ProductAmount : public Component {
public:
    Ref<Label> _amount;
    Term _term; // the words around it; none: only the number

    void Enable() override;
    void Disable() override { _enabled.Clear(); }

private:
    friend Container;
    struct Needs {
        const GemPromise& gemPromise;
        Texts& texts;
    };
    Given<Needs> _needs;
    Subscriptions _enabled;
};
BOOST_DESCRIBE_STRUCT(ProductAmount, (), (_amount, _term))
