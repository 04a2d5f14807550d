#pragma once
#include <boost/describe.hpp>

#include "engine/reactive/Subscription.h"
#include "engine/scene/Component.h"

class MUI;

// Opens the settings, from the main screen.
class SettingsButton : public Component {
public:
    void Enable() override { Subscribe(); }
    void Disable() override { Unsubscribe(); }

    void Subscribe();
    void Unsubscribe() { _pressed.Clear(); }

private:
    friend Container;
    struct Needs {
        MUI& mUI;
    };
    Given<Needs> _needs;
    Subscriptions _pressed;
};
BOOST_DESCRIBE_STRUCT(SettingsButton, (), ())
