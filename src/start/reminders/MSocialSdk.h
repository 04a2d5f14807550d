#pragma once
#include <boost/describe.hpp>

#include "engine/reactive/Subscription.h"
#include "engine/scene/Component.h"
#include "engine/scene/Given.h"

class Clock;
class ISocialSdk;

// Starts the social platform's SDK. While that covers the screen, the game stands still.
class MSocialSdk : public Component {
public:
    void Wake() override;

private:
    void InitCallback() const;
    void OnHideGame(bool isGameShown) const;

    friend Container;
    struct Needs {
        ISocialSdk& iSocialSdk;
        Clock& clock;
    };
    Given<Needs> _needs;
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(MSocialSdk, (), ())
