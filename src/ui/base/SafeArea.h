#pragma once
#include <boost/describe.hpp>

#include "engine/reactive/Signal.h"
#include "engine/reactive/Subscription.h"
#include "engine/scene/Component.h"

class SafeAreaHelper;

// Keeps a panel that covers the screen in the safe area: clear of notches and of the banner ad.
class SafeArea : public Component {
public:
    bool _onlyTopEdge = false; // its lower left corner stays as designed

    Signal<> UpdatedSafeArea;

    void Wake() override;

    void UpdateSafeArea();

private:
    friend Container;
    struct Needs {
        SafeAreaHelper& safeAreaHelper;
    };
    Given<Needs> _needs;
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(SafeArea, (), (_onlyTopEdge))
