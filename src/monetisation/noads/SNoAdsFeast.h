#pragma once
#include <boost/describe.hpp>

#include "engine/frame/Task.h"
#include "engine/reactive/Subscription.h"
#include "engine/scene/Component.h"

class MNonConsumables;
class MUI;

// Celebrates that the player has just bought the game free of ads.
class SNoAdsFeast : public Component {
public:
    void Enable() override;
    void Disable() override { _lifetime.Clear(); }

private:
    Task<> ShowSoon();

    friend Container;
    struct Needs {
        const MNonConsumables& mNonConsumables;
        MUI& mUI;
    };
    Given<Needs> _needs;
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(SNoAdsFeast, (), ())
