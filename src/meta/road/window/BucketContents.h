/*
 * Holds the three looks and the one last set, and listens to the amount only between Enable and
 * Disable.
 */
#pragma once
#include <boost/describe.hpp>

#include "engine/reactive/Subscription.h"
#include "engine/scene/Component.h"
#include "engine/world/models/RecipeName.h"

class IdleCurrencyBalance;
class IdleCurrencyController;

// Lets the picture of the bucket look as full as it is.
class BucketContents : public Component {
public:
    RecipeName _empty, _some, _full;

    void Enable() override;
    void Disable() override { _enabled.Clear(); }

private:
    // Must return a field and not a temporary, because _shown keeps its address.
    const RecipeName& Look() const;

    friend Container;
    struct Needs {
        const IdleCurrencyController& idleCurrencyController;
        const IdleCurrencyBalance& idleCurrencyBalance;
    };
    Given<Needs> _needs;
    // Null until the first look is set; Disable leaves it.
    const RecipeName* _shown = nullptr;
    Subscriptions _enabled;
};
BOOST_DESCRIBE_STRUCT(BucketContents, (), (_empty, _some, _full))
