#pragma once
#include <boost/describe.hpp>

#include "engine/content/Names.h"
#include "engine/reactive/Subscription.h"
#include "engine/scene/Component.h"
#include "engine/scene/Given.h"
#include "ui/elements/ITipOwner.h"

class Texts;

// Says below a counter what it counts, where the counter can be tapped: after each tap.
class CounterTip : public Component, public ITipOwner {
public:
    Term _term;

    void Wake() override;
    void Say() const;

    const Rect& SpawnPoint() const override;
    std::string Label() const override;

private:
    friend Container;
    struct Needs {
        Texts& texts;
    };
    Given<Needs> _needs;
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(CounterTip, (), (_term))
