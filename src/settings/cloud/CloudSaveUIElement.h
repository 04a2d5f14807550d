#pragma once
#include <boost/describe.hpp>
#include <vector>

#include "engine/reactive/Subscription.h"
#include "engine/scene/Component.h"
#include "engine/scene/Given.h"

class Button;
class CloudBootstrapPart;
class Texts;
class WindowEvents;

// Shows in the settings whether the game is kept in the cloud, and changes it. Hidden where there is none.
class CloudSaveUIElement : public Component {
public:
    Ref<Object> _authView, _noAuthView; // for who is logged in, and for others
    Ref<Button> _logOutButton;
    std::vector<Ref<Button>> _logInButtons;

    void Wake() override;

private:
    void UpdateState(bool auth);
    void LogIn();

    friend Container;
    struct Needs {
        CloudBootstrapPart& cloudBootstrapPart;
        WindowEvents& windowEvents;
        Texts& texts;
    };
    Given<Needs> _needs;
    Subscriptions _lifetime;
    Subscription _answered;
};
BOOST_DESCRIBE_STRUCT(CloudSaveUIElement, (), (_authView, _noAuthView, _logOutButton, _logInButtons))
